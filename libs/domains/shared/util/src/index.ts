export * from './server-time-zone';
export * from './shared-worker-polyfill';
export * from './offered';
