import { round } from '@qk/trading-math';
import { writePrice } from '../math/sides';
import type { BidAsk } from '../records/instruments';

/** Bid minus ask, which is below zero for a usual quote. */
export function getSpread(prices: Partial<BidAsk> | null | undefined, digits: number): number {
  const { bid = 0, ask = 0 } = prices ?? {};
  return round(bid - ask, digits);
}

/** A price cut up for display: 1.23456 into 1.23, 45 and 6. */
export function buildPrice(price: number, digits: number) {
  const full = writePrice(price, digits);
  return {
    price,
    full,
    significantPart: full.slice(0, -3),
    decisivePart: full.slice(-3, -1),
    smallPart: full.slice(-1),
  };
}
