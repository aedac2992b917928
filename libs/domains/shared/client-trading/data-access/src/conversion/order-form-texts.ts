import { formatMoney } from '@wv/domains/shared/ui';

/** What an order would bring: the key of its caption, and the amount behind it. */
export function describeEstimate(value: number | undefined, currency: string, digits: number) {
  const isKnown = value !== undefined && !Number.isNaN(value);
  return {
    caption: isKnown && value >= 0 ? 'trading_flow_estimatedProfit' : 'trading_flow_estimatedLoss',
    amount: isKnown ? formatMoney(value, currency, digits, true) : '-',
  };
}

/** The parameter of "notif_center_push_EquivalentPriceLevel". */
export const describePriceLevel = (level: number, isAvailable: boolean, digits?: number): { price: string } => ({
  price: isAvailable
    ? level.toLocaleString('en', { minimumFractionDigits: digits ?? 0, maximumFractionDigits: digits ?? 2 })
    : '-',
});
