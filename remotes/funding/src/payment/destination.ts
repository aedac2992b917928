import { isSecret } from '@wv/domains/shared/data-access';
import { ElementType, type FormAnswers, type FormDescription, type FormElement } from '@wv/dynamic-forms';
import { elementsOf } from './form-elements';

export interface DestinationLine {
  /** The gateway's, which may hold markup. */
  label: string;
  text: string;
}

const TYPES: readonly string[] = [
  ElementType.Text,
  ElementType.Textarea,
  ElementType.Email,
  ElementType.Phone,
  ElementType.Select,
  ElementType.RadioButton,
  ElementType.RadioBox,
];

/** Where a withdrawal goes, as the client has entered it: nobody gets money back from a wrong address. */
export const findDestination = (form: FormDescription, answers: FormAnswers): DestinationLine[] =>
  elementsOf(form).flatMap((element) => {
    const { type, name = '', label = '' } = element;
    const text = TYPES.includes(type) ? withoutSecrets(name, toWords(element, answers[name])) : '';
    return text ? [{ label, text }] : [];
  });

function toWords({ type, options, country_calling_code: codes }: FormElement, answer: unknown): string {
  if (!answer) return '';
  if (type !== ElementType.Phone) return options?.find(({ key }) => key === answer)?.value ?? String(answer);
  const { country_calling_code: country, phone_number: number } = answer as Record<string, string>;
  const code = codes?.options?.find(({ key }) => key === country)?.value ?? '';
  return number && `${code} ${number}`.trim();
}

/** Of a card number, the last digits are left; of its code, nothing. */
function withoutSecrets(name: string, text: string): string {
  const digits = text.replace(/[\s-]/g, '');
  if (!isSecret(name) && !isCardNumber(digits) && !/^\d{3,4}$/.test(digits)) return text;
  return /^\d{12,}$/.test(digits) ? `•••• ${digits.slice(-4)}` : '';
}

/** Every second digit counts twice, from the end; the sum of all ends in zero. */
function isCardNumber(digits: string): boolean {
  if (!/^\d{13,19}$/.test(digits)) return false;
  const parts = [...digits].reverse().map((digit, at) => Number(digit) * (1 + (at % 2)));
  return parts.reduce((sum, part) => sum + (part > 9 ? part - 9 : part), 0) % 10 === 0;
}
