export * from './brand-config.service';
export * from './errors';
export * from './feature-flags';
export * from './livechat-open.service';
export * from './loading';
export * from './pwa-info';
export * from './rba-check.service';
export * from './settings';
