import type { ClosingReason, OrderDirection, OrderType } from '../records/enumerations';
import { type ClosedOrder, type RemovedOrder, resultOf } from '../records/orders';

/** What the gateway does on an account by itself. The client's notifications use the same names. */
export const AccountEventKind = {
  StopLoss: 'stopLoss',
  TakeProfit: 'takeProfit',
  StopOut: 'stopOut',
  /** By whom or what, the gateway doesn't say, or not in words that we know. */
  Closed: 'closed',
  OrderFilled: 'pendingOrderExecution',
  OrderExpired: 'pendingOrderExpiration',
  OrderRefused: 'pendingOrderRejection',
  /** The gateway doesn't say why, or not in words that we know: it may have been filled. */
  OrderGone: 'pendingOrderRemoval',
} as const;
export type AccountEventKind = (typeof AccountEventKind)[keyof typeof AccountEventKind];

export interface AccountEvent {
  /** The same in all tabs. */
  name: string;
  kind: AccountEventKind;
  account: number;
  symbol: string;
  direction: OrderDirection;
  /** In lots. */
  volume: number;
  /** Of a pending order. */
  type?: OrderType;
  /** At which a position was opened or closed. */
  price?: number;
  /** The price's decimals, as far as the gateway has named them with the event. */
  digits?: number;
  /** The profit or loss of a closed position, in the currency of its account. */
  result?: number;
  closeTime?: string;
}

const CLOSINGS: Partial<Record<ClosingReason, AccountEventKind>> = {
  STOP_LOSS: AccountEventKind.StopLoss,
  TAKE_PROFIT: AccountEventKind.TakeProfit,
  STOP_OUT: AccountEventKind.StopOut,
  OTHER: AccountEventKind.Closed,
};
const REMOVALS: Partial<Record<string, AccountEventKind>> = {
  FILLED: AccountEventKind.OrderFilled,
  EXPIRED: AccountEventKind.OrderExpired,
  REJECTED: AccountEventKind.OrderRefused,
};

/**
 * Nothing for a trade that the client has closed.
 * @param unexplained What it is where the gateway names no reason: it may have been the client.
 */
export function eventOfClosing(deal: ClosedOrder, unexplained?: AccountEventKind): AccountEvent | undefined {
  const { reason, direction, tradingAccountId: account, symbol, quantity: volume, closePrice: price, digits, closeTime } = deal;
  const name = `deal ${deal.tradeId}`;
  const kind = reason ? CLOSINGS[reason] : unexplained;
  if (!kind || !direction) return undefined;
  return { name, kind, account, symbol, direction, volume, price, digits, result: resultOf(deal), closeTime };
}

/** Nothing for an order that the client has cancelled. */
export function eventOfRemoval({ tradeId, reason, login: account, ...order }: RemovedOrder): AccountEvent | undefined {
  const kind = reason === 'CANCELED' ? undefined : (REMOVALS[reason] ?? AccountEventKind.OrderGone);
  const { symbol, direction, type, quantity: volume, openPrice: price } = order;
  return kind && { name: `order ${tradeId}`, kind, account, symbol, direction, volume, type, price };
}
