import { Service } from '@angular/core';
import { type DateInterval, QkMarketOpenCalculator } from '@qk/libraries';
import { addDays } from 'date-fns';

/** Reads lists of sessions or holidays that are in order and free of overlaps. */
@Service()
export class MarketOpenCalculator extends QkMarketOpenCalculator {
  getNextHoliday<Holiday extends DateInterval>(
    holidays: readonly Holiday[],
    date: Date,
    includeCurrent = false,
  ): Holiday | undefined {
    return holidays
      .filter((holiday) => holiday.from > date || (includeCurrent && this.isWithinInterval(date, holiday)))
      .reduce<Holiday | undefined>((first, holiday) => (first && first.from <= holiday.from ? first : holiday), undefined);
  }

  /** After the last close in the list comes the first one again, a week later. */
  getNextCloseDate(intervals: readonly DateInterval[], date: Date): Date | undefined {
    return intervals.find(({ to }) => to > date)?.to ?? (intervals[0] && addDays(intervals[0].to, 7));
  }

  /** Before the first close in the list came the last one, a week earlier. */
  getLastCloseDate(intervals: readonly DateInterval[], date: Date): Date | undefined {
    const last = intervals.at(-1);
    return intervals.findLast(({ to }) => to < date)?.to ?? (last && addDays(last.to, -7));
  }
}
