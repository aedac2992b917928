export * from './position-mappers';
export * from './position-pnl.service';
export * from './position-records';
export * from './rounding';
export * from './trading-component.events';
