import { Service } from '@angular/core';
import { type DateInterval, type TradingHours, getTradingHourIntervals } from '@qk/libraries';
import { mergeDateIntervals } from '@wv/domains/shared/client-trading/util';
import { addDays } from 'date-fns';

const WEEK = 7 * 86_400_000;

/** The sessions around a moment, for more than a week back and ahead. Many instruments share a schedule, so it is kept. */
@Service()
export class TradingSessions {
  private readonly known = new Map<string, DateInterval[]>();

  around(date: Date, { serverTimeZone, intervals }: TradingHours): readonly DateInterval[] {
    const week = Math.floor(+date / WEEK);
    const key = `${week} ${serverTimeZone} ${JSON.stringify(intervals)}`;
    let sessions = this.known.get(key);
    if (!sessions) {
      // These weeks begin on a Thursday, those of a schedule on a Sunday: so the moment can fall into the week before or after.
      const middle = new Date((week + 0.5) * WEEK);
      const weeks = [-14, -7, 0, 7].map((days) => getTradingHourIntervals(addDays(middle, days), { serverTimeZone, intervals }));
      sessions = mergeDateIntervals(weeks.flat());
      if (this.known.size > 500) this.known.clear();
      this.known.set(key, sessions);
    }
    return sessions;
  }
}
