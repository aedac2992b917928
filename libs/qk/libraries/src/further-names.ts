// Offered to applications that are built elsewhere; no page here needs these.
export * from './logger.module';
export * from './platform/api-discovery-base';
export * from './platform/browser-notification.service';
export * from './platform/fakes';
export * from './platform/gtm.module';
export * from './platform/gtm.service';
export * from './platform/local-storage.service';
export * from './platform/platform-config';
export * from './platform/platform.module';
export * from './platform/platform.service';
