export * from './error-message';
export * from './first-error';
export * from '../offered/form-errors.directive';
