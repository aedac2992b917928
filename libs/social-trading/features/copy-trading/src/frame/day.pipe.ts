import { Pipe, type PipeTransform } from '@angular/core';

const format = new Intl.DateTimeFormat('en-GB');

/** "24/12/2024", alike in all languages. */
@Pipe({ name: 'day' })
export class DayPipe implements PipeTransform {
  transform(moment: string | null | undefined): string {
    return moment ? format.format(new Date(moment)) : '';
  }
}
