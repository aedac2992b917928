export * from './errors';
export * from './livechat-open.service';
export * from './rba-check.service';
export * from './settings';
export * from './with-load';
export * from './with-reset-on-logout';
