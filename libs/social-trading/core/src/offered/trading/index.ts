export * from './position-pnl.service';
export * from './rounding';
export * from './trading-component.events';
