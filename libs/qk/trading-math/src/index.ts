export * from './decimals';
export * from './steps';
export * from './offered/move-keeping-fraction';
