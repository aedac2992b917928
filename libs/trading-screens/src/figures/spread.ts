import { SymbolStoreItem, getDisplaySpread, isForexProfitCalculationMode } from '@wv/domains/shared/client-trading/data-access';

/** What lies between the two live prices: in pips for currencies, else in the price's own unit. */
export function writeSpread({ bidAsk, noOfDecimals, profitCalculationMode: mode }: SymbolStoreItem): string | undefined {
  const price = bidAsk();
  if (!price) return undefined;
  const digits = isForexProfitCalculationMode(mode) ? 1 : noOfDecimals;
  return getDisplaySpread(price.bid, price.ask, noOfDecimals, mode).toFixed(digits);
}
