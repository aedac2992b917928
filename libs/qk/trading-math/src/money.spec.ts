import { atLeast, atMost, decimalsOf } from './money';

it.each([
  ['USD', 100.127, 100.12, 100.13],
  ['USD', 1_368_897.8599999998, 1_368_897.86, 1_368_897.86],
  ['USD', 0.003, 0, 0.01],
  ['USD', 1.1 - 1, 0.1, 0.1],
  ['KWD', 60.1234, 60.123, 60.124],
  ['JPY', 150_000.5, 150_000, 150_001],
  ['USD', Infinity, Infinity, Infinity],
])('of %s %d, there are %d, or %d are needed', (currency, amount, most, least) => {
  expect([atMost(amount, currency), atLeast(amount, currency)]).toEqual([most, least]);
});

it('knows the decimals of currencies in which the client has no account', () => {
  expect(['EUR', 'JPY', 'HUF', 'KWD', 'USDT', ''].map(decimalsOf)).toEqual([2, 0, 0, 3, 2, 2]);
});
