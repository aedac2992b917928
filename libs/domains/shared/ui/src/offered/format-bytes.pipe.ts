import { Pipe, type PipeTransform } from '@angular/core';
import { formatBytes } from '@wv/core/util';

@Pipe({ name: 'formatBytes' })
export class FormatBytesPipe implements PipeTransform {
  transform(count: number, withUnit = true, decimals = 0): string {
    return formatBytes(count, withUnit, decimals);
  }
}
