export * from './account-platform';
export * from './outside-services';
