import type { AbstractControl } from '@angular/forms';
import { convertToDate } from '@wv/design-system/date-validation';
import { isAfter, isBefore, parseISO } from 'date-fns';
import type { FormElement } from '../description/form-description';
import { isEmptyAnswer, rulesOf } from './checks';

/** Null for an empty answer: whether there must be one is another check's matter. */
export type DateCheck = (control: AbstractControl) => boolean | null;

const comparisons: Record<string, (day: Date, limit: Date) => boolean> = {
  date: () => true,
  beforeDate: isBefore,
  beforeThanOrEqualToDate: (day, limit) => !isAfter(day, limit),
  afterDate: isAfter,
  afterThanOrEqualToDate: (day, limit) => !isBefore(day, limit),
};

export function buildDateValidators(element: FormElement) {
  const dateValidators: Record<string, { expression: DateCheck }> = {};
  const dateMessages: Record<string, string> = {};
  for (const [name, compare] of Object.entries(comparisons)) {
    const rule = rulesOf(element).find((one) => one.name === name);
    if (!rule) continue;
    const limit = parseISO(String(rule.value ?? ''));
    dateMessages[name] = rule.message ?? '';
    dateValidators[name] = {
      expression: ({ value }) => {
        if (isEmptyAnswer(value)) return null;
        const day = convertToDate(String(value));
        return !!day && compare(day, limit);
      },
    };
  }
  return { dateValidators, dateMessages };
}
