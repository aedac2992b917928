export * from './fade';
export * from './live-price';
export * from './locale.pipes';
export * from './numbers';
export * from './presets';
export * from './safe.pipes';
export * from './symbol';
export * from './text.pipes';
