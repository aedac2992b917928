export * from './multi-dropdown';
// Parts of the control's host: whoever uses the control has to find them at the same address.
export { ChoiceOptionsDirective } from '../dropdown/choice-options.directive';
export { FieldOptionsDirective } from '../field';
