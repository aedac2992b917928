import { Pipe, type PipeTransform, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { Today, formatIn } from '@wv/domains/shared/ui';

/** "Today", else "Thursday, 18 September". Impure, since today ends at midnight. */
@Pipe({ name: 'dayInWords', pure: false })
export class DayInWordsPipe implements PipeTransform {
  private readonly texts = inject(TranslocoService);
  private readonly today = inject(Today).start;

  /** @param day Its first moment. */
  transform(day: Date): string {
    if (+day === this.today()) return this.texts.translate('history_today');
    const language = this.texts.getActiveLang();
    return formatIn(language === 'en' ? 'en-001' : language, { weekday: 'long', day: 'numeric', month: 'long' }).format(day);
  }
}
