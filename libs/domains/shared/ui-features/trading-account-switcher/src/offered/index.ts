export * from './active-account-first.sorter';
export * from './trading-account-badge.resolver';
export * from './trading-account-balance.formatter';
export * from './trading-account-list-mode';
