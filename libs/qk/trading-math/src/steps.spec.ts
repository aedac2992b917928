import { isWithin, moveBySteps } from './steps';

const lots = { step: 0.01, least: 0.01, most: 2 };

it.each([
  [0.5, 1, 0.51],
  [0.07, 1, 0.08],
  [0.505, -1, 0.5],
  [0.01, -1, 0.01],
  [1.99, 10, 2],
])('from %s by %s steps to %s', (from, steps, to) => {
  expect(moveBySteps(from, steps, lots, 2)).toBe(to);
});

it.each([
  [0.29, true],
  [0.295, false],
  [0, false],
  [2.01, false],
])('%s lots are allowed: %s', (amount, isAllowed) => {
  expect(isWithin(amount, lots)).toBe(isAllowed);
});
