import { Pipe, type PipeTransform } from '@angular/core';
import { type TruncatePosition, truncate } from '@wv/core/util';

/** Shortens the name of a file and keeps its extension whole. */
@Pipe({ name: 'truncateFileName' })
export class TruncateFileNamePipe implements PipeTransform {
  transform(name: string, length = 20, position: TruncatePosition = 'middle'): string {
    const dot = name.lastIndexOf('.');
    return dot < 0 ? truncate(name, length, position) : truncate(name.slice(0, dot), length, position) + name.slice(dot);
  }
}
