import { type Signal, computed, inject } from '@angular/core';
import { DATE_FORMAT } from '@wv/design-system/dates';
import { format, subDays, subMonths } from 'date-fns';
import { Today } from '../figures/today';

const BETWEEN = ' - ';
const starts = {
  week: (today: Date) => subDays(today, 6),
  month: (today: Date) => subDays(today, 29),
  quarter: (today: Date) => subDays(today, 89),
  year: (today: Date) => subMonths(today, 12),
};
export type Period = keyof typeof starts;

const isPeriod = (text: string): text is Period => text in starts;

/** The period that ends today, both ends included: "09/03/2025 - 15/03/2025" for a week. */
export function getDateForPeriod(period: Period, today = new Date()): string {
  const start = starts[period]?.(today) ?? today;
  return [start, today].map((day) => format(day, DATE_FORMAT)).join(BETWEEN);
}

/** First and last day of a period's text; a single date is both. */
export function getDateRange(text: string | null | undefined): string[] {
  if (!text) return [];
  const dates = text.split(BETWEEN);
  return dates.length === 1 ? [text, text] : dates;
}

/** First and last day of what is chosen: a period by its name, which ends today also after midnight, or the client's own dates. */
export function injectDateRange(chosen: Signal<string>): Signal<string[]> {
  const today = inject(Today).start;
  return computed(() => {
    const text = chosen();
    return getDateRange(isPeriod(text) ? getDateForPeriod(text, new Date(today())) : text);
  });
}

/** A day of a period as the gateway takes it: "09/03/2025" as "2025-03-09". */
export const toIsoDay = (date: string): string => date.split('/').reverse().join('-');

/** A period of one day reads as that day. */
export function formatSameDaySelection(text: string): string {
  const [first, second, ...more] = text.split('-').map((date) => date.trim());
  return first === second && !more.length ? first : text;
}
