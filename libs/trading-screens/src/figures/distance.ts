import {
  OrderDirection,
  SymbolStoreItem,
  differenceInPips,
  getPriceByDirection,
} from '@wv/domains/shared/client-trading/data-access';

/** How far the market is from a price, in pips: "12.5". Nothing while one of the two is missing. */
export function writeDistance(
  instrument: SymbolStoreItem | undefined,
  direction: OrderDirection,
  price: number | null,
): string | undefined {
  const market = getPriceByDirection(direction, instrument?.bidAsk());
  return instrument && price && market ? differenceInPips(price, market, instrument.noOfDecimals).toFixed(1) : undefined;
}
