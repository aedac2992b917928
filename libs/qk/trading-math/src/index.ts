export * from './decimals';
export * from './steps';
