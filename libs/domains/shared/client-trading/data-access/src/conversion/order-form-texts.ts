import { formatMoney } from '@wv/domains/shared/ui';

/** What an order would bring: the key of its caption, and the amount behind it. */
export function describeEstimate(value: number | undefined, currency: string, digits: number) {
  const isKnown = value !== undefined && !Number.isNaN(value);
  return {
    caption: isKnown && value >= 0 ? 'trading_flow_estimatedProfit' : 'trading_flow_estimatedLoss',
    amount: isKnown ? formatMoney(value, currency, digits, true) : '-',
  };
}
