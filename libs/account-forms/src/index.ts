export * from './account-management-skeleton-loader';
export * from './dynamic-form-screen-template';
export type * from './form-screen';
export * from './form-steps-header';
