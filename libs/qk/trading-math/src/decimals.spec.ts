import Big from 'big.js';
import { getDecimals, multiplyFloat, round } from './decimals';

/** Repeatable "random" numbers below 1. */
function numbers(seed: number) {
  return () => (seed = (seed * 48271) % 2147483647) / 2147483647;
}

it('agrees with a decimal library on prices, amounts, quotients and halves', () => {
  const next = numbers(7);
  const halfUp = 1;
  const wrong: unknown[] = [];
  for (let run = 0; run < 20_000; run++) {
    const digits = Math.floor(next() * 9);
    const price = Number((next() * 10 ** Math.floor(next() * 7)).toFixed(digits)) * (next() < 0.5 ? -1 : 1);
    const amount = Number((next() * 1e7).toFixed(Math.floor(next() * 3)));
    const exact = new Big(price).times(amount);
    if (multiplyFloat(price, amount) !== Number(exact)) wrong.push(['multiply', price, amount]);

    const half = Number(`${Math.floor(next() * 1e6)}.${String(Math.floor(next() * 1e4)).padStart(4, '0')}5`);
    for (const value of [price, half, -half, amount / 3, Number(exact)])
      for (const to of [0, 2, 4, 5])
        if (Math.abs(value) * 10 ** to < 1e14 && round(value, to) !== Number(new Big(value).round(to, halfUp)))
          wrong.push(['round', value, to]);
  }
  expect(wrong).toEqual([]);
});

it.each([
  [0.01, 2],
  [100, 0],
  [1e-7, 7],
  [1.5e-9, 10],
  [1e21, 0],
  [0.1 + 0.2, 17],
])('counts the decimals of %d', (value, decimals) => expect(getDecimals(value)).toBe(decimals));

it('keeps what is no number, and never answers minus zero', () => {
  expect([round(NaN, 2), round(Infinity, 2), multiplyFloat(NaN, 2), multiplyFloat(Infinity, 2)]).toEqual([
    NaN,
    Infinity,
    NaN,
    Infinity,
  ]);
  expect([round(-0.001, 2), multiplyFloat(-0.1, 0)]).toEqual([0, 0]);
});
