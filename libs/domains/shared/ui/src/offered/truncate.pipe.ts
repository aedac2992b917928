import { Pipe, type PipeTransform } from '@angular/core';
import { type TruncatePosition, truncate } from '@wv/core/util';

@Pipe({ name: 'truncate' })
export class TruncatePipe implements PipeTransform {
  transform(text: string | null | undefined, length = 20, position: TruncatePosition = 'middle'): string {
    return truncate(text ?? '', length, position);
  }
}
