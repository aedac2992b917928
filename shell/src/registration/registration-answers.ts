import { ElementType, type FormAnswers, type FormDescription, type FormElement } from '@wv/dynamic-forms';
import * as z from 'zod/mini';
import { keepNote, readNote } from '../entry-notes';

const answersSchema = z.record(z.string(), z.unknown());
const phoneSchema = z.object({ country_calling_code: z.nullable(z.string()), phone_number: z.string() });

const mapElements = (form: FormDescription, change: (element: FormElement) => FormElement): FormDescription => ({
  ...form,
  sections: form.sections.map(({ pages }) => ({
    pages: pages.map((page) => ({
      ...page,
      rows: page.rows.map((row) => ({ ...row, elements: row.elements.map(change) })),
    })),
  })),
});

/** What was given in this tab before, without a password. */
export const readKeptAnswers = (): FormAnswers => answersSchema.safeParse(readNote('registration')).data ?? {};

/** For the next time that the form is shown in this tab. */
export function keepAnswers(form: FormDescription, answers: FormAnswers): void {
  const kept = { ...answers };
  mapElements(form, (element) => {
    if (element.type === ElementType.Password && element.name) delete kept[element.name];
    return element;
  });
  keepNote('registration', kept);
}

/** The form with the answers that were given in this tab before. */
export function fillInAnswers(form: FormDescription): FormDescription {
  const answers = readKeptAnswers();
  return mapElements(form, (element) => {
    const value = answers[element.name ?? ''];
    if (value == null) return element;
    if (element.type !== ElementType.Phone) return { ...element, value };
    const { data: phone } = phoneSchema.safeParse(value);
    const { country_calling_code: code, phone_number: number } = element;
    if (!phone || !code || !number) return element;
    return {
      ...element,
      country_calling_code: { ...code, value: phone.country_calling_code ?? undefined },
      phone_number: { ...number, value: phone.phone_number },
    };
  });
}
