import { Pipe, type PipeTransform, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { Today } from '@wv/domains/shared/ui';
import { differenceInCalendarDays } from 'date-fns';

/** In seconds. */
const UNITS = [
  { name: 'years', length: 31_536_000, text: 'notif_scc_year' },
  { name: 'weeks', length: 604_800, text: 'notif_scc_weeks' },
  { name: 'days', length: 86_400, text: 'notif_scc_days' },
  { name: 'hours', length: 3_600, text: 'notif_scc_hours' },
  { name: 'minutes', length: 60, text: 'notif_scc_minutes' },
] as const;

/** How long ago something happened, in its largest unit. Impure, since it grows older while it is shown. */
@Pipe({ name: 'relativeTimeAgoDateFormat', pure: false })
export class RelativeTimeAgoDateFormatPipe implements PipeTransform {
  private readonly texts = inject(TranslocoService);
  private readonly now = inject(Today).now;

  transform(moment: string | Date | null | undefined): string {
    if (!moment) return '';
    const age = Math.trunc((this.now() - +new Date(moment)) / 1000);
    const unit = UNITS.find(({ length }) => age >= length) ?? UNITS[UNITS.length - 1];
    // The headings above go by the calendar, too.
    const count = unit.name === 'days' ? differenceInCalendarDays(this.now(), moment) : Math.floor(age / unit.length);
    return this.texts.translate(unit.text, { [unit.name]: Math.max(0, count) });
  }
}
