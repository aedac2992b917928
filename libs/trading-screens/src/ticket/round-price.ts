import { type SymbolStoreItem, roundPrice } from '@wv/domains/shared/client-trading/data-access';

/** A price some percentage above or below another one, as round as it can be without changing much. */
export function roundPriceFrom(price: number, part: number, instrument: SymbolStoreItem): number {
  const step = 10 ** Math.floor(Math.log10(Math.abs(price * part) / 5));
  return roundPrice(Math.round((price * (1 + part)) / step) * step, instrument);
}
