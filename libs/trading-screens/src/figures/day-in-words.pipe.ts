import { Pipe, type PipeTransform, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { Today, formatIn } from '@wv/domains/shared/ui';
import { isSameYear } from 'date-fns';

/** "Today", else "Thursday, 18 September", with its year if that is over. Impure, since today ends at midnight. */
@Pipe({ name: 'dayInWords', pure: false })
export class DayInWordsPipe implements PipeTransform {
  private readonly texts = inject(TranslocoService);
  private readonly today = inject(Today).start;

  /** @param day Its first moment. */
  transform(day: Date): string {
    if (+day === this.today()) return this.texts.translate('history_today');
    const language = this.texts.getActiveLang();
    const year = isSameYear(day, this.today()) ? undefined : 'numeric';
    const parts = { weekday: 'long', day: 'numeric', month: 'long', year } as const;
    return formatIn(language === 'en' ? 'en-001' : language, parts).format(day);
  }
}
