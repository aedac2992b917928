import { calculateMinPriceFluctuation } from '@qk/forex-calculations';
import { round } from '@qk/trading-math';
import { ProfitCalculationMode } from '../records/enumerations';
import type { SymbolStoreItem } from '../symbols/symbol-store-item';

export const isForexProfitCalculationMode = (mode: ProfitCalculationMode): boolean =>
  mode === ProfitCalculationMode.Forex || mode === ProfitCalculationMode.ForexNoLeverage;

/** a − b in pips; a pip is ten units of the last decimal. */
export const differenceInPipsWithSign = (a: number, b: number, digits: number): number =>
  round((round(a, digits) - round(b, digits)) * 10 ** (digits - 1), 1);

export const differenceInPips = (a: number, b: number, digits: number): number =>
  Math.abs(differenceInPipsWithSign(a, b, digits));

/** In pips for currencies, else in the price's own unit. */
export const getDisplaySpread = (bid: number, ask: number, digits: number, mode: ProfitCalculationMode): number =>
  isForexProfitCalculationMode(mode)
    ? differenceInPips(bid, ask, digits)
    : Math.abs(round(round(bid, digits) - round(ask, digits), digits));

/** How a field for a price of this instrument behaves. */
export const getPriceConfiguration = ({ noOfDecimals, digitsInfo }: Pick<SymbolStoreItem, 'noOfDecimals' | 'digitsInfo'>) => ({
  numberOfDecimals: noOfDecimals,
  step: calculateMinPriceFluctuation(noOfDecimals),
  digitsInfo,
});
