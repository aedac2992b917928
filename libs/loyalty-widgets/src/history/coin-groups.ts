import type { DailyCoinStatistic } from '@members-area/data-access-loyalty-program';
import { getWeek, parseISO } from 'date-fns';

export type GroupBy = 'day' | 'week' | 'month';

export interface CoinGroup {
  /** A text with the number in it, or the number alone. */
  label: { key?: string; number: string };
  earnedCoins: number;
  redeemedCoins: number;
  expiredCoins: number;
}

const MONTHS = ['jan', 'feb', 'mar', 'apr', 'may', 'jun', 'jul', 'aug', 'sep', 'oct', 'nov', 'dec'];
const monthKey = (day: Date) => 'velto_dashboard_HistoryChard_' + MONTHS[day.getMonth()];

const LABELS: Record<GroupBy, (day: Date, at: number) => CoinGroup['label']> = {
  day: (day, at) => {
    const number = day.getDate();
    const needsMonth = at === 0 || number === 1;
    return needsMonth ? { key: monthKey(day), number: String(number).padStart(2, '0') } : { number: String(number) };
  },
  week: (day) => ({ key: 'velto_transactionHistory_week', number: String(getWeek(day)) }),
  month: (day) => ({ key: monthKey(day), number: String(day.getFullYear() % 100).padStart(2, '0') }),
};

/** A week is shown day by day, a month week by week. @param days From the first day to the last. */
export const groupingFor = (days: number): GroupBy => (days <= 6 ? 'day' : days <= 30 ? 'week' : 'month');

export function sumCoins(days: readonly Omit<DailyCoinStatistic, 'date'>[]) {
  const sum = { earnedCoins: 0, redeemedCoins: 0, expiredCoins: 0 };
  for (const day of days) {
    sum.earnedCoins += day.earnedCoins;
    sum.redeemedCoins += day.redeemedCoins;
    sum.expiredCoins += day.expiredCoins;
  }
  return sum;
}

export function groupCoins(days: readonly DailyCoinStatistic[], by: GroupBy): CoinGroup[] {
  const groups = new Map<string, { label: CoinGroup['label']; days: DailyCoinStatistic[] }>();
  days.forEach((day, at) => {
    const label = LABELS[by](parseISO(day.date), at);
    // Two days of different months may have the same number.
    const id = by === 'day' ? String(at) : `${label.key} ${label.number}`;
    const group = groups.get(id) ?? { label, days: [] };
    group.days.push(day);
    groups.set(id, group);
  });
  return [...groups.values()].map(({ label, days: own }) => ({ label, ...sumCoins(own) }));
}

/** Round numbers from 0 to above the highest bar, three to five of them. */
export function ticksFor(highest: number): number[] {
  const rough = Math.max(highest, 3) / 3;
  const size = 10 ** Math.floor(Math.log10(rough));
  const step = Math.max(1, ([1, 2, 2.5, 5].findLast((each) => each * size <= rough) ?? 1) * size);
  return Array.from({ length: Math.ceil(highest / step || 1) + 1 }, (_, at) => at * step);
}
