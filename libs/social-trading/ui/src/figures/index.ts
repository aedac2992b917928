export * from './live-price';
export * from './locale.pipes';
export * from './numbers';
export { compactCurrencyFormat } from './presets';
export * from './safe.pipes';
export * from './symbol';
export * from './text.pipes';
export * from '../offered/figures';
