import { Service, inject } from '@angular/core';
import { TradingNotices, refusalType } from './trading-notices';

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

const TEXTS = new Map<string | undefined, string>([
  [ErrorsType.VolumeLimitReached, 'notif_center_push_maxVolume'],
  [ErrorsType.PositionLimitReached, 'trading_flow_maxOpenPositions'],
  [ErrorsType.OrderLimitReached, 'You have reached the maximum number of pending orders'],
  [ErrorsType.NotEnoughMoney, 'notif_center_push_youDontHave'],
  [ErrorsType.MarketClosed, 'notif_center_push_theTradingRequest'],
  [ErrorsType.InvalidPrice, 'notif_center_push_priceNotValid'],
  [ErrorsType.InvalidTargets, 'notif_center_push_priceNotValid'],
  [ErrorsType.TradingDisabled, 'trading_flow_instrument_Unavailable'],
  [ErrorsType.ClosePositionsOnly, 'trading_flow_instrument_Close'],
]);

/** Says in words why a trading request failed. */
@Service()
export class ErrorHandlerService {
  private readonly notices = inject(TradingNotices);

  handleErrors(error: unknown): void {
    const text = TEXTS.get(refusalType(error));
    if (text) this.notices.tell({ kind: 'error', text: text });
    else this.notices.tellGenericError();
  }
}
