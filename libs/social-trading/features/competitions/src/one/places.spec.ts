import { formatNumber } from './participant.dialog';
import { placesOf, prizeRangesOf } from './places';

const rows = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, at) => ({ rank: from + at }));
const ranksOf = (all: readonly { rank: number }[]) => all.map(({ rank }) => rank);

it.each([
  { own: undefined, first: 50, around: [], gap: undefined },
  { own: 10, first: 50, around: [], gap: undefined },
  { own: 14, first: 7, around: [12, 13, 14, 15, 16], gap: { from: 8, to: 11 } },
  { own: 51, first: 7, around: [49, 50, 51, 52, 53], gap: { from: 8, to: 48 } },
  { own: 80, first: 7, around: [78, 79, 80, 81, 82], gap: { from: 8, to: 50 } },
])('shows the best, and those around place $own', ({ own, first, around, gap }) => {
  const places = placesOf(rows(1, 100), own);
  expect([places.first.length, ranksOf(places.around), places.gap]).toEqual([first, around, gap]);
});

it('writes equal prizes of neighbours on one line', () => {
  const prize = (rank: number, amount: number) => ({ rank, money: { amount, currency: 'USD' } });
  const ranges = prizeRangesOf([prize(2, 500), prize(1, 800), prize(3, 500), prize(5, 500)]);
  expect(ranges.map(({ from, to, amount }) => [from, to, amount])).toEqual([
    [1, 1, 800],
    [2, 3, 500],
    [5, 5, 500],
  ]);
});

it.each([
  ['1500.5', 'USD', '$1,500', '50'],
  ['1500', 'EUR', '€1,500', '00'],
  [undefined, undefined, '', ''],
])('parts %s %s at its point', (amount, currency, integer, decimal) => {
  expect(formatNumber(amount, currency)).toEqual({ integer, decimal });
});
