export * from './decimals';
export * from './money';
export * from './steps';
export * from './offered/move-keeping-fraction';
