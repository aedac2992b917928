export { ChoiceOptionsDirective } from './choice-options.directive';
export * from './dropdown';
export * from './templates';
// Part of the control's host: whoever uses the control has to find it at the same address.
export { FieldOptionsDirective } from '../field';
