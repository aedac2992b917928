export * from './further-names';
export * from './server-time-zone';
export * from './shared-worker-polyfill';
