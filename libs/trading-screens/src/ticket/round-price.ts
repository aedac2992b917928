import { round } from '@qk/trading-math';
import { type SymbolStoreItem, roundPrice } from '@wv/domains/shared/client-trading/data-access';

/** A price some percentage above or below another one, rounded where that changes it only a little. */
export function roundPriceFrom(price: number, part: number, instrument: SymbolStoreItem): number {
  const { noOfDecimals: digits } = instrument;
  const isFine = digits > 0 && 10 / 10 ** digits < Math.abs(price * part) / 5;
  return roundPrice(round(price * (1 + part), isFine ? digits - 1 : digits), instrument);
}
