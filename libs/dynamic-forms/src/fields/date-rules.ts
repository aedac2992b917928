import type { FieldProps } from '../form-field';

/** A picker takes the bare checks. */
export const rulesForPicker = (validators: FieldProps['validators'] = {}) =>
  Object.fromEntries(Object.entries(validators).map(([name, { expression }]) => [name, expression]));
