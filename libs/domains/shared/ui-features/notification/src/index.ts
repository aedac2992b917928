export * from './banner/global-banner';
export * from './banner/global-banner.directive';
export * from './toast/notification-controller';
export * from './toast/toast-request';
