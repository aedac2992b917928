import { refusalTypeOf } from '@wv/domains/shared/data-access';
import { injectTellEnd } from '@wv/domains/shared/ui-features/notification';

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
  invalidTargets: 'trading_targets_invalid',
  tradingDisabled: 'trading_flow_instrument_Unavailable',
  closePositionsOnly: 'trading_flow_instrument_Close',
};

/**
 * Tells clients how a command to trade ended. "later": the gateway hasn't looked at it. "gone": the position or order no longer
 * existed.
 */
export const injectTellTradeEnd = (done = '') =>
  injectTellEnd(
    {
      done,
      refused: 'trading_refused',
      later: 'trading_not_sent',
      gone: 'trading_gone',
      unknown: 'trading_answer_lost',
    },
    'error',
  );

/** Why the gateway refused to trade, in words where it has any. */
export const textOfRefusal = (refusal: unknown): string | undefined =>
  new Map<string, string>(Object.entries(REFUSAL_TEXTS)).get(refusalTypeOf(refusal));
