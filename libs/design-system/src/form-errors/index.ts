export * from './error-message';
export * from './first-error';
export * from './form-errors.directive';
