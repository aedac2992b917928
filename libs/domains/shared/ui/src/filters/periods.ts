import { DATE_FORMAT } from '@wv/design-system/dates';
import { format, subDays, subMonths } from 'date-fns';

const BETWEEN = ' - ';
const starts: Record<string, (today: Date) => Date> = {
  week: (today) => subDays(today, 6),
  month: (today) => subDays(today, 29),
  quarter: (today) => subDays(today, 89),
  year: (today) => subMonths(today, 12),
};

/** The period that ends today, both ends included: "09/03/2025 - 15/03/2025" for a week. */
export function getDateForPeriod(period: 'week' | 'month' | 'quarter' | 'year'): string {
  const today = new Date();
  const start = starts[period]?.(today) ?? today;
  return [start, today].map((day) => format(day, DATE_FORMAT)).join(BETWEEN);
}

/** First and last day of a period's text; a single date is both. */
export function getDateRange(text: string | null | undefined): string[] {
  if (!text) return [];
  const dates = text.split(BETWEEN);
  return dates.length === 1 ? [text, text] : dates;
}

/** A day of a period as the gateway takes it: "09/03/2025" as "2025-03-09". */
export const toIsoDay = (date: string): string => date.split('/').reverse().join('-');

/** A period of one day reads as that day. */
export function formatSameDaySelection(text: string): string {
  const [first, second, ...more] = text.split('-').map((date) => date.trim());
  return first === second && !more.length ? first : text;
}
