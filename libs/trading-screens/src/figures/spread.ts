import {
  type SymbolStoreItem,
  getDisplaySpread,
  isForexProfitCalculationMode,
} from '@wv/domains/shared/client-trading/data-access';
import { writeFixed } from '@wv/domains/shared/ui';

/** The distance between two prices of an instrument: in pips for currencies, otherwise in the price's own unit. */
export function writeDifference(
  { noOfDecimals, profitCalculationMode: mode }: Pick<SymbolStoreItem, 'noOfDecimals' | 'profitCalculationMode'>,
  a: number,
  b: number,
): string {
  const digits = isForexProfitCalculationMode(mode) ? 1 : noOfDecimals;
  return writeFixed(getDisplaySpread(a, b, noOfDecimals, mode), digits);
}

/** The difference between the two live prices. */
export function writeSpread(
  instrument: Parameters<typeof writeDifference>[0] & Pick<SymbolStoreItem, 'bidAsk'>,
): string | undefined {
  const price = instrument.bidAsk();
  return price && writeDifference(instrument, price.bid, price.ask);
}
