export const StTradeSide = { BUY: 'buy', SELL: 'sell' } as const;
export type StTradeSide = (typeof StTradeSide)[keyof typeof StTradeSide];

/** An open position. What its symbol tells is absent while nobody knows the symbol. */
export interface Position {
  readonly id: number;
  readonly symbol: string;
  readonly type: StTradeSide;
  /** In contracts. */
  readonly volume: number;
  readonly openPrice: number;
  readonly openTime: string | number;
  readonly profit: number;
  readonly profitInUsd: number;
  readonly sl: number;
  readonly tp: number;
  /** The swap. */
  readonly storage: number;
  readonly assetClass?: string;
  readonly cleanName?: string;
  readonly contractSize?: number;
  readonly digits?: number;
  readonly icon?: string;
  readonly currentPrice?: number;
  readonly livePrice?: number;
  readonly marketIsClosed: boolean;
  readonly strategyId: string | null;
  readonly strategyName: string | null;
  readonly subscriptionId: string | null;
}

export interface ClosedPosition extends Position {
  readonly closePrice: number;
  readonly closeTime: string;
}

/** All open positions on one side of an instrument. */
export interface AggregatedPosition extends Pick<Position, 'symbol' | 'type' | 'volume' | 'profit' | 'storage'> {
  readonly positionsCount: number;
  /** The average opening price, weighted by volume. */
  readonly weightedPrice: number;
}
