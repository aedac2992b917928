export * from './accounts-list-activator';
export * from './active-trading-account';
export * from './trading-account-item';
