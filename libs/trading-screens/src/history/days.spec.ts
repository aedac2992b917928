import type { ClosedOrder } from '@wv/domains/shared/client-trading/data-access';
import { groupByDay } from './days';

const deal = (closed: Date, profit: number, swap = 0) =>
  ({ closeTime: closed.toISOString(), profit, swap, commission: 0 }) as ClosedOrder;

it('sums the days of the client’s own clock, and only those that are loaded as a whole', () => {
  const deals = [
    deal(new Date(2026, 8, 23, 0, 30), 0.1),
    deal(new Date(2026, 8, 22, 23, 30), 10, -0.5),
    deal(new Date(2026, 8, 22, 8), -4.25),
  ];
  const read = (since: number) => groupByDay(deals, 2, since).map(({ start, sum }) => [start.getDate(), sum]);
  expect(read(-Infinity)).toEqual([
    [23, 0.1],
    [22, 5.25],
  ]);
  expect(read(+new Date(2026, 8, 22, 8))).toEqual([
    [23, 0.1],
    [22, undefined],
  ]);
});
