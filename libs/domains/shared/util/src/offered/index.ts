export * from './connection-status';
export * from './is-rtl';
export * from './provide-shared-worker-polyfill';
export * from './tabs.service';
export * from './utc-to-server-time.pipe';
