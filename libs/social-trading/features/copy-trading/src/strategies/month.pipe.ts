import { Pipe, type PipeTransform, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { readDate } from '@wv/core/util';
import { formatIn } from '@wv/domains/shared/ui';

/** In Arabic, months have long and several names. */
export const monthIn = (language: string) => (language === 'ar' ? 'numeric' : 'short');

/** "Nov 2023"; in Arabic, "11/2023". */
@Pipe({ name: 'month' })
export class MonthPipe implements PipeTransform {
  private readonly texts = inject(TranslocoService);

  transform(date: string | null | undefined): string {
    if (!date) return '';
    const language = this.texts.getActiveLang();
    const month = language === 'ar' ? '2-digit' : 'short';
    return formatIn(language === 'ar' ? 'en-GB' : language, { month, year: 'numeric' }).format(readDate(date));
  }
}
