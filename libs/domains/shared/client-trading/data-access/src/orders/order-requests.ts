import type { OrderDirection, OrderType } from '../records/enumerations';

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
