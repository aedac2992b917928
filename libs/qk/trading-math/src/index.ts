export * from './decimals';
