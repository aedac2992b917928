export * from './active-account-first.sorter';
export * from './trading-account-badge.resolver';
export * from './trading-account-balance.formatter';
