export * from './curve';
export * from './small-curve';
