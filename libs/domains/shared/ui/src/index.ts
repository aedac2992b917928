export * from './figures/money';
export * from './figures/money.pipe';
export * from './figures/percent';
export * from './figures/pnl-value';
export * from './figures/price';
export * from './symbol-icon/symbol-icon';
export * from './test-id/test-id.directive';
