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

/** The amount some steps away, rounded to a step and kept within the bounds. */
export function moveBySteps(amount: number, steps: number, { step, least, most }: AmountBounds, decimals: number): number {
  const next = round(Math.round(amount / step + steps) * step, decimals);
  return Math.min(most, Math.max(least, next));
}
