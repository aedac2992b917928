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

type Charged = Pick<SymbolStoreItem, 'commissions'>;

export const chargesCommission = ({ commissions = [] }: Charged): boolean =>
  commissions.some(({ commission, minimal }) => commission || minimal);

/**
 * What a trade is charged until it is closed, below 0 and in the account's currency: part of its result, like the swap. Null if
 * that can't be told, undefined until a price on the way to it is there.
 */
export function getCommission(
  store: Catalogue,
  { symbolName, commissions = [] }: Charged & Pick<SymbolStoreItem, 'symbolName'>,
  direction: OrderDirection,
  lots: number,
  accountCurrency: string,
): number | null | undefined {
  if (!chargesCommission({ commissions })) return 0;
  const [step, ...others] = commissions;
  // Steps may be counted in lots or in money. A single one holds for any volume.
  const rateOf = others.length ? undefined : RATES[step.commissionMode];
  if (!rateOf) return null;
  const rate = rateOf(store, symbolName, accountCurrency, direction, -1);
  return rate && round(-Math.max(step.minimal, step.commission * lots) * rate, decimalsOf(accountCurrency));
}
