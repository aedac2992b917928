import {
  type SymbolsStore,
  convertLotsToQuantity,
  getCommission,
  getPartialCloseProfitWithSwap,
  getProfitWithConversionRate,
  getProfitWithSwap,
} from '@wv/domains/shared/client-trading/data-access';
import type { ClosedPosition } from './close-position';

/** What closing so many lots is charged, for both positions if it is closed by another one; see `getCommission`. */
export function commissionOfClosing(
  { symbol, direction }: Pick<ClosedPosition, 'symbol' | 'direction'>,
  volume: number,
  currency: string,
  symbols: SymbolsStore,
  other?: ClosedPosition,
): ReturnType<typeof getCommission> {
  const instrument = symbols.getSymbol(symbol);
  const commission = instrument ? getCommission(symbols, instrument, direction, volume, currency) : 0;
  return commission && commission * (other ? 2 : 1);
}

/** The share of the swap that the closed part carries, or that of both positions if it is closed by another one. */
export const swapOfClosing = ({ swap, quantity }: ClosedPosition, volume: number, other?: ClosedPosition): number =>
  swap * (volume / quantity) + (other ? swapOfClosing(other, volume) : 0);

/**
 * What closing a part of a position brings now, with its commission and its share of the swap. If it is closed by another
 * position, both close at the price at which that one was opened.
 * @param volume In lots.
 */
export function estimateClosing(
  position: ClosedPosition,
  volume: number,
  currency: string,
  symbols: SymbolsStore,
  other?: ClosedPosition,
): number | undefined {
  const { quantity, swap, symbol, openPrice, direction } = position;
  const commission = commissionOfClosing(position, volume, currency, symbols, other) ?? 0;
  if (!other) {
    const profit = position.profitChangeWithoutSwap() * (volume / quantity);
    return getPartialCloseProfitWithSwap(volume, quantity, currency, profit + commission, swap);
  }
  const units = convertLotsToQuantity(volume, symbols.getSymbol(symbol)?.contractSize ?? 0);
  const profit = getProfitWithConversionRate(symbol, other.openPrice, openPrice, units, direction, currency, symbols);
  if (profit === undefined) return undefined;
  return getProfitWithSwap(currency, profit + commission, swapOfClosing(position, volume, other));
}
