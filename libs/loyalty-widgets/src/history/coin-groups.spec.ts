import { groupCoins, groupingFor, ticksFor } from './coin-groups';

const day = (date: string, earnedCoins = 1) => ({ date, earnedCoins, redeemedCoins: 0, expiredCoins: 0 });
const written = (groups: ReturnType<typeof groupCoins>) =>
  groups.map(({ label: { key = '', number }, earnedCoins }) => `${key.split('_').at(-1)} ${number}: ${earnedCoins}`.trim());

it('names the month at the first day and at each first of a month', () => {
  const days = ['2026-02-27', '2026-02-28', '2026-03-01', '2026-03-02'].map((date) => day(date));
  expect(written(groupCoins(days, 'day'))).toEqual(['feb 27: 1', '28: 1', 'mar 01: 1', '2: 1']);
});

it('counts weeks from Sunday to Saturday, the first around New Year', () => {
  const days = ['2025-12-20', '2025-12-21', '2025-12-27', '2025-12-28', '2026-01-03'].map((date) => day(date));
  expect(written(groupCoins(days, 'week'))).toEqual(['week 51: 1', 'week 52: 2', 'week 1: 2']);
  expect(written(groupCoins(days, 'month'))).toEqual(['dec 25: 4', 'jan 26: 1']);
});

it('shows seven days one by one, up to a month by weeks, and more by months', () => {
  expect([0, 6, 7, 30, 31].map(groupingFor)).toEqual(['day', 'day', 'week', 'week', 'month']);
});

it.each([
  [0, [0, 1]],
  [150, [0, 50, 100, 150]],
  [900, [0, 250, 500, 750, 1000]],
])('finds round numbers for bars of up to %d coins', (highest, ticks) => {
  expect(ticksFor(highest)).toEqual(ticks);
});
