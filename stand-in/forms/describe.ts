import type { FastifyRequest } from 'fastify';
import { badInput, bodyOf } from '../gateway.ts';

export type Element = Record<string, unknown> & { type: string; name?: string };
interface Page {
  rows: { elements: Element[] }[];
}
export interface Form {
  sections: { pages: Page[] }[];
  script?: string;
}

export const rule = (name: string, message: string, value: string | number = '') => ({ name, value: String(value), message });
/** A required element, and its message when the answer is missing. */
export const needed = (message: string, ...others: object[]) => ({
  required: true,
  validations: [rule('required', message), ...others],
});
export const field = (type: string, name: string, label: string, more: object = {}): Element => ({ type, name, label, ...more });
export const options = (...pairs: [key: string, value: string][]) => ({ options: pairs.map(([key, value]) => ({ key, value })) });
export const heading = (text: string, subtitle?: string): Element => ({ type: 'heading', text, subtitle });
export const paragraph = (text: string, more: object = {}): Element => ({ type: 'paragraph', text, ...more });

export const next: Element = { type: 'button', action: 'next', label: 'Next', desktopSize: '48', mobileSize: '56' };
export const submit = (label: string): Element => ({ ...next, action: 'submit', label });

/** One element to a row, or a row given as a list; the button comes last. */
export const page = (button: Element, ...rows: (Element | Element[])[]): Page => ({
  rows: [...rows, button].map((row) => ({ elements: [row].flat() })),
});
export const form = (pages: Page[], script?: string): Form => ({ sections: [{ pages }], script });

const elementsOf = ({ sections }: Form): Element[] =>
  sections[0].pages.flatMap(({ rows }) => rows.flatMap(({ elements }) => elements));

/** The form with what is known already. Consent has to be given each time. */
export function fill(description: Form, known: Record<string, unknown>): Form {
  const filled = structuredClone(description);
  for (const element of elementsOf(filled)) {
    if (element.type !== 'checkbox') element.value = known[element.name ?? ''] ?? element.value;
  }
  return filled;
}

/** The answers to a form. One that is missing is refused, unless a script may have hidden its question. */
export function readAnswers(request: FastifyRequest, description: Form): Record<string, unknown> {
  const answers = bodyOf(request);
  const missing = elementsOf(description).filter(
    ({ name = '', required, js_visibility: hook }) =>
      required && !hook && [undefined, null, '', false].includes(answers[name] as null),
  );
  if (missing.length) throw badInput(Object.fromEntries(missing.map(({ name }) => [name, 'An answer is missing'])));
  return answers;
}
