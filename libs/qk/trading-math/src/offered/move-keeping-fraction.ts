import { round } from '../decimals';
import { type AmountBounds, moveBySteps } from '../steps';

/**
 * As `moveBySteps`, but a fraction may stay: less than one above a step counts as on it, so that 100.5 in steps of 100 goes to
 * 200.5. There is no way down from 0.
 */
export function moveKeepingFraction(amount: number, steps: number, bounds: AmountBounds, decimals: number): number {
  if (steps < 0 && amount <= 0) return amount;
  if (!isNearStep(amount, bounds.step)) return moveBySteps(amount, steps, bounds, decimals);
  return Math.min(bounds.most, Math.max(bounds.least, round(amount + steps * bounds.step, decimals)));
}

/** On a step, or less than one above it. */
export const isNearStep = (amount: number, step: number): boolean => !Math.floor(amount % step);
