import { Pipe, type PipeTransform, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { formatIn } from '@wv/domains/shared/ui';
import { isToday } from 'date-fns';

/** "Today", else "Thursday, 18 September". */
@Pipe({ name: 'day' })
export class DayPipe implements PipeTransform {
  private readonly texts = inject(TranslocoService);

  transform(day: Date): string {
    if (isToday(day)) return this.texts.translate('history_today');
    const language = this.texts.getActiveLang();
    return formatIn(language === 'en' ? 'en-001' : language, { weekday: 'long', day: 'numeric', month: 'long' }).format(day);
  }
}
