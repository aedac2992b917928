export * from './date-range';
// Part of the control's host: whoever uses the control has to find it at the same address.
export { FieldOptionsDirective } from '../field';
