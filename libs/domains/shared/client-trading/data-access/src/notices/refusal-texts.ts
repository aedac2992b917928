import { NotSentError } from '@wv/core/data-access';
import { refusalTypeOf } from '@wv/domains/shared/data-access';
import type { TradingNotices } from './trading-notices';

/** Why the gateway refuses to trade. */
export const ErrorsType = {
  VolumeLimitReached: 'volumeLimitReached',
  NotEnoughMoney: 'notEnoughMoney',
  MarketClosed: 'marketClosed',
  InvalidPrice: 'invalidPrice',
  InvalidTargets: 'invalidTargets',
  PositionLimitReached: 'positionLimitReached',
  OrderLimitReached: 'orderLimitReached',
  TradingDisabled: 'tradingDisabled',
  ClosePositionsOnly: 'closePositionsOnly',
} as const;
export type ErrorsType = (typeof ErrorsType)[keyof typeof ErrorsType];

/** The translation key of each refusal. */
export const REFUSAL_TEXTS: Readonly<Record<ErrorsType, string>> = {
  volumeLimitReached: 'notif_center_push_maxVolume',
  positionLimitReached: 'trading_flow_maxOpenPositions',
  orderLimitReached: 'You have reached the maximum number of pending orders',
  notEnoughMoney: 'notif_center_push_youDontHave',
  marketClosed: 'notif_center_push_theTradingRequest',
  invalidPrice: 'notif_center_push_priceNotValid',
  invalidTargets: 'notif_center_push_priceNotValid',
  tradingDisabled: 'trading_flow_instrument_Unavailable',
  closePositionsOnly: 'trading_flow_instrument_Close',
};

/** Says in words why the gateway refused to trade. */
export function tellRefusal(notices: TradingNotices, refusal: unknown): void {
  if (refusal instanceof NotSentError) return;
  const type = refusalTypeOf(refusal);
  const isKnown = Object.hasOwn(REFUSAL_TEXTS, type);
  notices.tell({ kind: 'error', text: isKnown ? REFUSAL_TEXTS[type as ErrorsType] : 'trading_refused' });
}
