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

const keep = (amount: number, { least, most }: AmountBounds): number => Math.min(most, Math.max(least, amount));

/** The amount some steps away, on a step and within the bounds. One between two steps first goes to its neighbour. */
export function moveBySteps(amount: number, steps: number, bounds: AmountBounds, decimals: number): number {
  const at = round(amount / bounds.step, 6);
  const next = (steps > 0 ? Math.floor(at) : Math.ceil(at)) + steps;
  return keep(round(next * bounds.step, decimals), bounds);
}

/**
 * The same where a fraction may stay: less than one above a step counts as on it, so that 100.5 in steps of 100 goes to 200.5.
 * There is no way down from 0.
 */
export function moveKeepingFraction(amount: number, steps: number, bounds: AmountBounds, decimals: number): number {
  if (steps < 0 && amount <= 0) return amount;
  if (!isNearStep(amount, bounds.step)) return moveBySteps(amount, steps, bounds, decimals);
  return keep(round(amount + steps * bounds.step, decimals), bounds);
}

/** On a step, or less than one above it. */
export const isNearStep = (amount: number, step: number): boolean => !Math.floor(amount % step);
