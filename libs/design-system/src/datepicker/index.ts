export * from './datepicker';
export * from './datepicker-trigger.directive';
// Part of the control's host, so it has to be exported at the same address.
export { FieldOptionsDirective } from '../field';
