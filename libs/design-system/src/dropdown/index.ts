export { ChoiceOptionsDirective } from './choice-options.directive';
export * from './dropdown';
export * from './templates';
// Part of the control's host, so it has to be exported at the same address.
export { FieldOptionsDirective } from '../field';
