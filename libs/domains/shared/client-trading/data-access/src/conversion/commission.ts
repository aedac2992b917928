import { decimalsOf, round } from '@qk/trading-math';
import { CommissionMode, type OrderDirection } from '../records/enumerations';
import type { SymbolStoreItem } from '../symbols/symbol-store-item';
import type { Catalogue } from './conversion-chain';
import { getBaseConversionRate, getMarginConversionRate, getProfitConversionRate } from './conversion-rate';

/** For commissions that are an amount of money per lot. The others are a share of something that the gateway doesn't name. */
const RATES: Partial<Record<CommissionMode, typeof getProfitConversionRate>> = {
  [CommissionMode.DEPOSIT]: () => 1,
  [CommissionMode.SYMBOL_BASE_CURRENCY]: getBaseConversionRate,
  [CommissionMode.SYMBOL_PROFIT_CURRENCY]: getProfitConversionRate,
  [CommissionMode.SYMBOL_MARGIN_CURRENCY]: getMarginConversionRate,
};

/**
 * What a trade is charged until it is closed, below 0 and in the account's currency: part of its result, like the swap. Undefined
 * while that can't be told.
 */
export function getCommission(
  store: Catalogue,
  { symbolName, commissions = [] }: Pick<SymbolStoreItem, 'symbolName' | 'commissions'>,
  direction: OrderDirection,
  lots: number,
  accountCurrency: string,
): number | undefined {
  if (!commissions.some(({ commission, minimal }) => commission || minimal)) return 0;
  const [step, ...others] = commissions;
  // Steps may be counted in lots or in money. A single one holds for any volume.
  const rate = others.length ? undefined : RATES[step.commissionMode]?.(store, symbolName, accountCurrency, direction, -1);
  return rate && round(-Math.max(step.minimal, step.commission * lots) * rate, decimalsOf(accountCurrency));
}
