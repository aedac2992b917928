export * from './live-price';
export * from './numbers';
export * from './politically-correct-flags.pipe';
export * from './safe.pipes';
export * from './symbol';
export * from './text.pipes';
export * from '../offered/figures';
