export * from './figures/money';
export * from './figures/money.pipe';
export * from './figures/price';
export * from './test-id/test-id.directive';
