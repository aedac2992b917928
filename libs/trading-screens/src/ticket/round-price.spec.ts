import { roundPriceFrom } from './round-price';

it.each([
  [1.12345, 5, 1.1201],
  [38_596, 0, 38_480],
  [5763.9, 1, 5747],
  [0.00002166, 8, 0.0000216],
])('proposes a price near %s, of which %s decimals can be traded', (price, digits, proposed) => {
  expect(roundPriceFrom(price, -0.003, digits)).toBe(proposed);
});
