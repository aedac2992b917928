import { isNamedField } from '../elements';
import type { FormField } from '../form-field';

const members = (fields: readonly FormField[]): FormField[] => fields.flatMap(({ fieldGroup = [] }) => fieldGroup as FormField[]);

/** Every field with a name holds an answer. */
export const filterInputFields = (fields: readonly FormField[]): FormField[] => fields.filter(isNamedField);

export const filterVisibleFields = (fields: readonly FormField[]): FormField[] =>
  fields.filter(({ hide, props }) => props?.isVisible === true && !hide);

/** Every field of an element, page by page and row by row. */
export const flattenFormFields = (roots: readonly FormField[]): FormField[] => members(members(members(roots)));

/** The answers that count on one page: for going on, and for being sent. */
export const visibleAnswersOf = (page: FormField): FormField[] =>
  filterVisibleFields(filterInputFields(members(members([page]))));

/** Whether the client sees the field and can change its answer. */
export const canBeEdited = ({ className = '', formControl, props }: FormField): boolean =>
  !className.includes(' hidden') && !props?.disabledVisually && !!formControl?.enabled;
