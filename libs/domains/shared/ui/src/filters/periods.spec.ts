import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { formatSameDaySelection, getDateForPeriod, getDateRange, injectDateRange } from './periods';

afterEach(() => vi.useRealTimers());

it.each([
  ['2025-03-15', 'week', '09/03/2025 - 15/03/2025'],
  ['2025-03-15', 'month', '14/02/2025 - 15/03/2025'],
  ['2025-03-15', 'quarter', '16/12/2024 - 15/03/2025'],
  ['2024-02-29', 'year', '28/02/2023 - 29/02/2024'],
] as const)('on %s, the last %s is %s', (today, period, text) => {
  vi.setSystemTime(`${today}T12:00`);
  expect(getDateForPeriod(period)).toBe(text);
});

it.each([
  ['', [], ''],
  ['05/01/2024', ['05/01/2024', '05/01/2024'], '05/01/2024'],
  ['05/01/2024 - 05/01/2024', ['05/01/2024', '05/01/2024'], '05/01/2024'],
  ['05/01/2024 - 07/01/2024', ['05/01/2024', '07/01/2024'], '05/01/2024 - 07/01/2024'],
])('reads "%s"', (text, range, shown) => {
  expect([getDateRange(text), formatSameDaySelection(text)]).toEqual([range, shown]);
});

it("goes on with the new day on a page that stays open, but leaves the client's own period alone", () => {
  vi.useFakeTimers({ now: new Date(2026, 11, 31, 23, 59, 30) });
  const ranges = ['week', '30/12/2026'].map((chosen) => TestBed.runInInjectionContext(() => injectDateRange(signal(chosen))));
  const read = () => ranges.map((range) => range());
  const own = ['30/12/2026', '30/12/2026'];
  expect(read()).toEqual([['25/12/2026', '31/12/2026'], own]);
  vi.advanceTimersByTime(60_000);
  expect(read()).toEqual([['26/12/2026', '01/01/2027'], own]);
});
