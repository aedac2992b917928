export * from '../offered/timepicker';
