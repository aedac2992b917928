export * from './connection-status';
export * from './further-names';
export * from './is-rtl';
export * from './utc-to-server-time.pipe';
