import type { FormFieldType } from './description/form-field-type';
import { toServerDate } from './description/server-date';
import type { FormField } from './form-field';

/** The answers of a form by the names of its elements, as the gateway takes them. */
export type FormAnswers = Record<string, unknown>;

const toServerRange = (text: string) => {
  const [start, end = ''] = text.split(' - ').map(toServerDate);
  return { start, end };
};

const trim = (text: string) => text.trim();

/** Dates are edited as text in the reader's order, and the Enter key sends a text that has not been left yet. */
const toWire: Partial<Record<FormFieldType, (text: string) => unknown>> = {
  date: toServerDate,
  date_range: toServerRange,
  text: trim,
  email: trim,
};

export function readAnswers(fields: readonly FormField[]): FormAnswers {
  return Object.fromEntries(
    fields.map(({ name, type, formControl }) => {
      const value: unknown = formControl?.value;
      const convert = toWire[type as FormFieldType];
      return [name, convert && typeof value === 'string' && value ? convert(value) : value];
    }),
  );
}

/** Whether an answer differs from the one that the form came with. */
export const hasChanged = ({ defaultValue, formControl }: FormField): boolean =>
  JSON.stringify(formControl?.value ?? null) !== JSON.stringify(defaultValue ?? null);

/** A text loses the blanks around it when its field is left. */
export const isSameAnswer = (one: unknown, other: unknown): boolean =>
  one === other || (typeof one === 'string' && typeof other === 'string' && one.trim() === other.trim());
