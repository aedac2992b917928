// Offered to applications that are built elsewhere; no page here needs these.
export * from './form-errors.directive';
