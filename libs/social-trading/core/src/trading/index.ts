export * from './closed-positions-request';
export * from './position';
export * from './position-pnl.service';
export * from './positions.events';
export * from './rounding';
export * from './trading-symbol';
export * from './trading.events';
