import { round } from '@qk/trading-math';

/** A price that lies a part of another above it, or below it. It is rounder than others where that moves it little. */
export function roundPriceFrom(price: number, part: number, digits: number): number {
  const isFine = 10 / 10 ** digits < Math.abs(price * part) / 5;
  return round(price * (1 + part), isFine ? digits - 1 : digits);
}
