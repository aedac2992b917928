import type { FormOption } from '../description/form-description';
import type { FieldProps, FormField } from '../form-field';

/** Applies a script's result to a field. */
export type Setter = (field: FormField, result: unknown) => void;

/** These take the first option where others are cleared. */
const neverEmpty = new Set(['account_type', 'account_leverage']);

const propsOf = (field: FormField): FieldProps => (field.props ??= {});

export const applyValueResult: Setter = (field, result) => {
  const props = propsOf(field);
  const control = field.formControl;
  props.value = result;
  if (!control) return;
  if (result !== null && !props.keepUntouchedOnJSChanges) control.markAsTouched();
  if (control.value !== result) control.setValue(result, { emitEvent: !!props.allowJSValueTriggerJSDependency });
  // The page follows its fields by their status.
  control.setErrors(control.errors);
};

export const applyOptionsResult: Setter = (field, result) => {
  if (!Array.isArray(result)) return;
  const options = result as FormOption[];
  const props = propsOf(field);
  const before = props.options;
  props.options = options;
  const control = field.formControl;
  if (!control) return;

  const has = (key: unknown) => options.some((option) => option.key === key);
  if (control.value === undefined && has(field.defaultValue)) control.setValue(field.defaultValue);

  if (options.length > 1 && props.keepUntouchedOnJSChanges) {
    props.disabledVisually = false;
    // The list that a form opens with takes no answer away.
    const isSameChoice = !before?.length || String(before.map(({ key }) => key)) === String(options.map(({ key }) => key));
    if (control.value != null && !(isSameChoice && has(control.value))) control.setValue(null);
    return;
  }

  if (control.value != null && !has(control.value)) {
    const isNeverEmpty = neverEmpty.has(String(field.name));
    control.setValue((isNeverEmpty && options[0]?.key) || null);
    if (!isNeverEmpty) control.markAsTouched();
  }
  props.disabledVisually = options.length === 1;
  if (options.length === 1 && control.value !== options[0].key) control.setValue(options[0].key);
};

export const applyLabelResult: Setter = (field, result) => {
  propsOf(field).label = String(result ?? '');
};

export const applyDisabledResult: Setter = (field, result) => {
  propsOf(field).disabled = !!result;
};

export const applyVisibilityResult: Setter = (field, result) => {
  const props = propsOf(field);
  const isVisible = result === true;
  props.isVisible = isVisible || !!props.sendIfHidden;
  const shown = (field.className ?? '').replaceAll(' hidden', '');
  field.className = isVisible ? shown : `${shown} hidden`;
};
