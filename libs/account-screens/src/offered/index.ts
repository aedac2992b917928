export * from './my-wallet-balance';
export * from './transaction-card';
export * from './transaction-filters-form';
export * from './transaction-list';
