export * from './amounts';
export * from './margin';
export { getPipPrice } from './pip-price';
export { calculateSwapLong, calculateSwapShort } from './swap-sides';
export * from './targets';
