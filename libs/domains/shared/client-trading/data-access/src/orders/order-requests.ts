import { OrderDirection, OrderType } from '../records/enumerations';

interface Targets {
  /** 0 takes the target away. */
  stopLoss?: number;
  takeProfit?: number;
}

export interface MarketOrder extends Targets {
  symbol: string;
  direction: OrderDirection;
  /** In lots. */
  volume: number;
  comment?: string;
}

export interface PendingOrderRequest extends MarketOrder {
  type: OrderType;
  price: number;
  /** For a stop-limit order: the price of the limit order that it becomes. */
  limitPrice?: number;
  /** ISO 8601; without one it waits until it is cancelled. */
  orderExpiration?: string;
}

export interface PositionChanges extends Targets {
  id: number;
}
export type PendingOrderChanges = Targets & Partial<Pick<PendingOrderRequest, 'price' | 'orderExpiration'>>;

/** By this the gateway knows a request again that reaches it twice. */
export const getVzReferenceId = (): string => crypto.randomUUID();

/** Names the account; without it the request chain names the one that is active when the request leaves. */
export const accountHeader = (account?: number): Record<string, string> =>
  account === undefined ? {} : { 'vz-trading-account-id': String(account) };
