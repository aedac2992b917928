import { keyOf } from '@qk/onboarding';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import type { FormElement } from '../description/form-description';
import type { FieldProps, FormField, FormInformation } from '../form-field';

/** A screen's own way from an element to a field; what it leaves out isn't shown. */
export type CreateField = (element: FormElement) => FormlyFieldConfig | null | undefined;

/** The field, with what the form needs to send its answer and to show a refusal of it. */
export function adoptField(field: FormlyFieldConfig, { refusals }: Pick<FormInformation, 'refusals'>): FormField {
  const { className = '', name, props, validators, wrappers } = field;
  return {
    ...(field as FormField),
    ...(name && { key: keyOf(name) }),
    className: `onboarding-form-field ${className}`.trim(),
    props: { isVisible: true, ...(props as FieldProps) },
    validators: { ...validators, validation: [...(validators?.validation ?? []), refusals.check] },
    wrappers: ['refusal', ...(wrappers ?? [])],
  };
}
