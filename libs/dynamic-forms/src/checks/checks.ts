import type { AbstractControl, FormGroup } from '@angular/forms';
import { isQuickPattern, readPattern } from '@qk/onboarding';
import { getFormControl } from '@wv/core/util';
import type { FormElement, ValidationRule } from '../description/form-description';

/** True for an answer that is fine. */
export type Check = (control: AbstractControl) => boolean;
export type Checks = Record<string, Check>;

export const isEmptyAnswer = (answer: unknown): boolean => answer == null || answer === '';
const trim = (answer: unknown): string => String(answer ?? '').trim();

/** The rules of an element; a phone keeps them one level deeper. */
export function rulesOf({ validations }: FormElement): ValidationRule[] {
  const rules = Array.isArray(validations) ? validations : validations?.default;
  return Array.isArray(rules) ? rules : [];
}

export function buildRequiredInner(isRequired?: boolean): Check {
  return ({ value }) => {
    if (!isRequired || typeof value === 'number') return true;
    return typeof value !== 'boolean' && value != null && Object.keys(Object(value)).length > 0;
  };
}

export interface RegexContext {
  /** Tells the developers of a description that cannot be followed. */
  warn: (message: string, context?: unknown) => void;
  /** Loads the machine for patterns that may take long. */
  bringForPatterns: () => void;
}

/** Passes every text where the pattern cannot be followed. */
export function matcherOf(pattern: unknown, { warn, bringForPatterns }: RegexContext): (text: string) => boolean {
  if (!isQuickPattern(String(pattern))) bringForPatterns();
  return readPattern(pattern, (error) => warn(`[ONBOARDING] the pattern ${pattern} cannot be followed`, error));
}

/** One check for each pattern: "regex-0", "regex-1" and so on. */
export function buildRegexValidators(
  element: FormElement,
  context: RegexContext,
): { checks: Checks; messages: Record<string, string> } {
  const rules = rulesOf(element).filter(({ name, value }) => name === 'regex' && value != null);
  const checks: Checks = {};
  const messages: Record<string, string> = {};
  rules.forEach(({ value, message = '' }, at) => {
    const matches = matcherOf(value, context);
    checks[`regex-${at}`] = (control) => (isEmptyAnswer(control.value) && !element.required) || matches(trim(control.value));
    messages[`regex-${at}`] = message;
  });
  return { checks, messages };
}

const buildLength =
  (isRight: (length: number) => boolean, isRequired = false, shouldTrim = true): Check =>
  ({ value }) => {
    const text = shouldTrim ? trim(value) : String(value ?? '');
    return (!text && !isRequired) || isRight(text.length);
  };
export const buildMinLength = (least: number, isRequired?: boolean, shouldTrim?: boolean): Check =>
  buildLength((length) => length >= least, isRequired, shouldTrim);
export const buildMaxLength = (most: number, isRequired?: boolean, shouldTrim?: boolean): Check =>
  buildLength((length) => length <= most, isRequired, shouldTrim);

/** Without the other field there is nothing to compare with. */
export function buildEqualTo({ value: name }: ValidationRule, { warn }: Pick<RegexContext, 'warn'>): Check {
  let isMissing = false;
  return ({ parent, value }) => {
    if (!parent || isMissing) return true;
    try {
      const other: unknown = getFormControl(parent as FormGroup, String(name)).value;
      return value === other || (isEmptyAnswer(value) && isEmptyAnswer(other));
    } catch (error) {
      isMissing = true;
      warn('[ONBOARDING] nothing to compare a field with', error);
      return true;
    }
  };
}

export function buildBulletValidation(
  bullets: FormElement['bullet_validations'],
  context: RegexContext,
  isRequired?: boolean,
): Check {
  const matchers = (bullets ?? []).map(({ value }) => matcherOf(value, context));
  return ({ value }) => (isEmptyAnswer(value) && !isRequired) || matchers.every((matches) => matches(String(value ?? '')));
}

/** Each check passes while one before it fails, so that a field reports one failure at a time. */
export function chainValidators(entries: readonly (readonly [string, Check])[]): Checks {
  return Object.fromEntries(
    entries.map(([name, check], at) => [
      name,
      (control: AbstractControl) => entries.slice(0, at).some(([, earlier]) => !earlier(control)) || check(control),
    ]),
  );
}
