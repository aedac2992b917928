export * from './global-banner.directive';
