export * from './toast-request';
export * from './notification-controller';
