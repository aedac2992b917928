import type { ValidationErrors } from '@angular/forms';

/** Texts by error key; they may hold markup and "{{name}}" for the members of the error. */
export type ErrorMessages = Readonly<Record<string, string>>;

export const WV_ERROR_MESSAGES: ErrorMessages = {
  required: 'Field is required',
  min: 'Minimum {{value}}',
  max: 'Maximum {{value}}',
  minlength: 'Should contain minimum {{requiredLength}} characters',
  maxlength: 'Should contain maximum {{requiredLength}} characters',
};

const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null;

/** The text for the first error. Throws if no text fits it: that's a developer's slip, not a client's. */
export function formatFirstError(errors: ValidationErrors, messages: ErrorMessages): string {
  const [key, error]: [string, unknown] = Object.entries(errors)[0];
  const text = Object.hasOwn(messages, key) ? messages[key] : undefined;
  if (text == null) throw new Error(`No matching message for error key "${key}"`);
  if (error == null) throw new Error(`Unexpected "${error}" for error "${key}"`);
  if (!isRecord(error)) return text;

  return text.replace(/\{\{(.*?)\}\}/g, (_, name: string) => {
    const value = error[name] ?? (name === 'value' ? error[key] : undefined);
    if (value != null) return String(value);
    const belongsToAnother = Object.values(errors).some((other) => isRecord(other) && name in other);
    if (belongsToAnother || key in error) return '';
    throw new Error(`The value of error "${key}" must be a record with a member "${key}"`);
  });
}
