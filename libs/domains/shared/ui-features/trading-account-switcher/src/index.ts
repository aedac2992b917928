export * from './accounts-list-activator';
export * from './active-trading-account';
export * from './trading-account-item';
export * from './trading-account-list-modal';
export * from './trading-accounts-list';
export * from './offered';
