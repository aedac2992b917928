import { Pipe, type PipeTransform, inject } from '@angular/core';
import { readDate } from '@wv/core/util';
import { formatIn } from '@wv/domains/shared/ui';
import { TextDirectionService } from '@wv/social-trading/core/texts';

export const DATE_TIME_FORMAT_OPTIONS: Intl.DateTimeFormatOptions = { month: 'short', day: '2-digit' };

/** "05/03/2024, 14:07" */
export const EUROPEAN_FORMATTER: Intl.DateTimeFormatOptions = {
  hour: '2-digit',
  minute: '2-digit',
  day: '2-digit',
  month: '2-digit',
  year: 'numeric',
  hourCycle: 'h23',
};

/** "Mar 05", in the language of the page. */
@Pipe({ name: 'localeDate' })
export class LocaleDatePipe implements PipeTransform {
  private readonly language = inject(TextDirectionService);

  transform(date: Date | number | string | null | undefined, options = DATE_TIME_FORMAT_OPTIONS): string {
    const moment = readDate(date ?? NaN);
    if (Number.isNaN(+moment)) return '';
    return formatIn(this.language.localeInfo().localCode || this.language.activeLang(), options).format(moment);
  }
}
