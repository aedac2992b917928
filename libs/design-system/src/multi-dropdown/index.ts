export * from './multi-dropdown';
// Parts of the control's host, so they have to be exported at the same address.
export { ChoiceOptionsDirective } from '../dropdown/choice-options.directive';
export { FieldOptionsDirective } from '../field';
