import type { DateRule } from '../date-validation/date-rules';

export const dateRequiredValidator = (): DateRule => (control) => !!control.value;

export function convertToDoubleDigits(value: number): string {
  return String(value).padStart(2, '0');
}
