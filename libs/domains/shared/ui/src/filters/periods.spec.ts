import { formatSameDaySelection, getDateForPeriod, getDateRange } from './periods';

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
