import { inFull } from './in-full';

it.each([
  [5.006, 2, '5.006'],
  [12.5, 2, '12.50'],
  [0.1 + 0.2, 2, '0.30000000000000004'],
  [900, 0, '900'],
])('writes a balance of %d as it is', (balance, decimals, text) => {
  expect([inFull(balance, decimals), Number(inFull(balance, decimals))]).toEqual([text, balance]);
});
