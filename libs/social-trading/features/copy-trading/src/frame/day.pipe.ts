import { Pipe, type PipeTransform } from '@angular/core';
import { readDate } from '@wv/core/util';
import { formatIn } from '@wv/domains/shared/ui';

/** "24/12/2024", alike in all languages. */
@Pipe({ name: 'day' })
export class DayPipe implements PipeTransform {
  transform(date: string | null | undefined): string {
    return date ? formatIn('en-GB', { dateStyle: 'short' }).format(readDate(date)) : '';
  }
}
