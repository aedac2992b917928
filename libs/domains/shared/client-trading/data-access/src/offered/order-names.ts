import { OrderDirection, OrderType } from '../records/enumerations';

export const OrderTypeLabels = {
  [OrderType.Stop]: 'STOP',
  [OrderType.Limit]: 'LIMIT',
  [OrderType.StopLimit]: 'STOP LIMIT',
} as const;

/** How the gateway's older messages name the two sides. */
export const Direction = {
  DirectionUnspecified: 'DIRECTION_UNSPECIFIED',
  DirectionBuy: 'DIRECTION_BUY',
  DirectionSell: 'DIRECTION_SELL',
  Unrecognized: 'UNRECOGNIZED',
} as const;
export type Direction = (typeof Direction)[keyof typeof Direction];

export const ORDER_DIRECTION_MAP = {
  [Direction.DirectionBuy]: OrderDirection.Buy,
  [Direction.DirectionSell]: OrderDirection.Sell,
} as const;

export const OrderHistoryStatus = {
  Placed: 'Placed',
  Canceled: 'Canceled',
  PartiallyFilled: ' Partially filled',
  Filled: 'Filled',
  Rejected: 'Rejected',
  Expired: 'Expired',
} as const;
export type OrderHistoryStatus = (typeof OrderHistoryStatus)[keyof typeof OrderHistoryStatus];
