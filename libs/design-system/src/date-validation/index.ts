export * from './date-rules';
export * from './date-text';
export * from './date-validation.service';
export * from '../offered/date-helpers';
