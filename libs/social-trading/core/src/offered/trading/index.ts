export * from './position-pnl.service';
export * from './trading-component.events';
