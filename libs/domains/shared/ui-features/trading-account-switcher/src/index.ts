export * from './active-trading-account';
