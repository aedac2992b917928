export * from './figures/money';
export * from './figures/money.pipe';
export * from './figures/price';
