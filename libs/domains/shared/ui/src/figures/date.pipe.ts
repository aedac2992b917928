import { Pipe, type PipeTransform } from '@angular/core';
import { readDate } from '@wv/core/util';
import { lightFormat } from 'date-fns';

/** In figures alone, as in every language: "31/12/2026 15:31"; empty where no date is known. */
@Pipe({ name: 'date' })
export class DatePipe implements PipeTransform {
  transform(date: Date | number | string | null | undefined, pattern: string): string {
    return date ? lightFormat(readDate(date), pattern) : '';
  }
}
