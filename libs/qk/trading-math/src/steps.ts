import { round } from './decimals';

/** What an amount may be: from the least to the most, in steps. */
export interface AmountBounds {
  step: number;
  least: number;
  most: number;
}

/** Whether an amount is a whole number of steps: 0.3 is three steps of 0.1, though not for a computer. */
export const isOnStep = (amount: number, step: number): boolean => Number.isInteger(round(amount / step, 6));

export const isWithin = (amount: number, { step, least, most }: AmountBounds): boolean =>
  amount >= least && amount <= most && isOnStep(amount, step);

/** The amount some steps away, on a step and within the bounds. One between two steps first goes to its neighbour. */
export function moveBySteps(amount: number, steps: number, bounds: AmountBounds, decimals: number): number {
  const at = round(amount / bounds.step, 6);
  const next = (steps > 0 ? Math.floor(at) : Math.ceil(at)) + steps;
  return Math.min(bounds.most, Math.max(bounds.least, round(next * bounds.step, decimals)));
}
