import { round } from '@qk/trading-math';

/** A price some percentage above or below another one, rounded where that changes it only a little. */
export function roundPriceFrom(price: number, part: number, digits: number): number {
  const isFine = digits > 0 && 10 / 10 ** digits < Math.abs(price * part) / 5;
  return round(price * (1 + part), isFine ? digits - 1 : digits);
}
