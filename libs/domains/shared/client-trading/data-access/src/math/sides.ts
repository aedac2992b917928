import { type Signal, computed } from '@angular/core';
import { round } from '@qk/trading-math';
import { OrderDirection } from '../records/enumerations';
import type { BidAsk } from '../records/instruments';
import type { SymbolsStore } from '../symbols/symbols.store';

/** The side of the quote at which a position of each direction opens, and the one at which it closes. */
const SIDES = {
  [OrderDirection.Buy]: { open: 'ask', close: 'bid' },
  [OrderDirection.Sell]: { open: 'bid', close: 'ask' },
} as const;

type Prices = Partial<BidAsk> | null | undefined;

export const getPriceByDirection = (direction: OrderDirection, prices: Prices): number => prices?.[SIDES[direction].open] ?? 0;

export const getPriceByOppositeDirection = (direction: OrderDirection, prices: Prices): number =>
  prices?.[SIDES[direction].close] ?? 0;

/** With exactly so many decimals. */
export const writePrice = (price: number, digits: number): string => round(price, digits).toFixed(digits);

const livePrice =
  (priceOf: typeof getPriceByDirection) =>
  (symbolName: string, direction: OrderDirection, store: Pick<SymbolsStore, 'getSymbol'>): Signal<string> =>
    computed(() => {
      const item = store.getSymbol(symbolName);
      const prices = item?.bidAsk();
      return prices ? writePrice(priceOf(direction, prices), item?.noOfDecimals ?? 0) : '';
    });

/** The live price at which such a position would open; empty until there is one. */
export const getCurrentPrice = livePrice(getPriceByDirection);
/** The live price at which such a position would close; empty until there is one. */
export const getOppositeCurrentPrice = livePrice(getPriceByOppositeDirection);
