export * from './account-management-skeleton-loader';
export * from './dynamic-form-screen-template';
export * from './error-modal';
export type * from './form-screen';
export * from './form-steps-header';
export * from './one-at-a-time';
export * from './page-menu';
export { SwitchToReal } from './switch-to-real';
export * from './offered';
