// Offered to applications that are built elsewhere; no page here needs these.
import type { DateRule } from './date-rules';

export const dateRequiredValidator = (): DateRule => (control) => !!control.value;

export function convertToDoubleDigits(value: number): string {
  return String(value).padStart(2, '0');
}
