export * from './error-message';
export * from './form-errors.directive';
