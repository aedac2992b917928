export * from './timepicker';
