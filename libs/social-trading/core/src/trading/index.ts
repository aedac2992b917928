export * from './closed-positions-request';
export * from './copied-position';
export * from './copied-positions-api.service';
export { StTradeSide, type AggregatedPosition, type ClosedPosition, type Position } from './position';
export * from './positions.events';
export * from './trading-symbol';
export * from './trading.events';
export * from '../offered/trading';
