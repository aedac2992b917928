import type { FormDescription } from '@wv/dynamic-forms';

/** The form with a question that is answered already, if the answer is among its options. */
export function prefill(form: FormDescription, name: string, answer: string): FormDescription {
  const prefilled = structuredClone(form);
  const elements = prefilled.sections.flatMap(({ pages }) => pages.flatMap(({ rows }) => rows.flatMap((row) => row.elements)));
  const question = elements.find((element) => element.name === name);
  if (question?.options?.some(({ key }) => key === answer)) question.value = answer;
  return prefilled;
}
