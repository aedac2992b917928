export * from './platform';
export * from './assets-path';
export * from './preferences';
export * from './device-id';
export * from './exponential-retry';
export * from './safe-doors';
