import { moveKeepingFraction } from './offered/move-keeping-fraction';
import { isWithin, moveBySteps } from './steps';

const lots = { step: 0.01, least: 0.01, most: 2 };

it.each([
  [0.5, 1, 0.51],
  [0.07, 1, 0.08],
  [0.505, -1, 0.5],
  [0.509, -1, 0.5], // the neighbour, not the one after it
  [0.501, 1, 0.51],
  [0.01, -1, 0.01],
  [1.99, 10, 2],
])('from %s by %s steps to %s', (from, steps, to) => {
  expect(moveBySteps(from, steps, lots, 2)).toBe(to);
});

it.each([
  [12, 5, 10, 15],
  [18, 5, 15, 20],
  [20, 5, 15, 20], // the most
  [250, 100, 200, 300],
  [250.5, 100, 200, 300],
  [100.5, 100, 0.5, 200.5],
  [0.3, 0.5, 0, 0.8],
  [0.2, 0.1, 0.1, 0.3],
  [0, 1, 0, 1],
])('keeping a fraction, %s in steps of %s goes down to %s and up to %s', (from, step, down, up) => {
  const bounds = { step, least: 0, most: step === 5 ? 20 : Infinity };
  expect([-1, 1].map((steps) => moveKeepingFraction(from, steps, bounds, 2))).toEqual([down, up]);
});

it.each([
  [0.29, true],
  [0.295, false],
  [0, false],
  [2.01, false],
])('%s lots are allowed: %s', (amount, isAllowed) => {
  expect(isWithin(amount, lots)).toBe(isAllowed);
});
