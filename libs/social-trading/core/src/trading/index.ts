export * from './closed-positions-request';
export * from './copied-position';
export * from './copied-positions-api.service';
export { StTradeSide, type AggregatedPosition, type ClosedPosition, type Position } from './position';
export * from './trading.events';
export * from '../vocabulary/positions.events';
export * from '../vocabulary/trading-symbol';
export * from '../offered/trading';
