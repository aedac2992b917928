import { isQuickPattern } from '@qk/onboarding';
import { EMAIL_VALIDATION_REGEX } from '@wv/core/util';
import { Observable, debounceTime, distinctUntilChanged, fromEvent, map, merge, startWith, switchMap } from 'rxjs';
import {
  type Check,
  buildBulletValidation,
  buildEqualTo,
  buildMaxLength,
  buildMinLength,
  buildRegexValidators,
  buildRequiredInner,
  chainValidators,
  isEmptyAnswer,
  matcherOf,
  rulesOf,
} from '../checks/checks';
import { buildJsValidation } from '../checks/script-check';
import { FormFieldType } from '../description/form-field-type';
import { FormType } from '../description/form-type';
import { getHtmlElementAsync } from '../elements';
import { bindIfPresent, bindScriptDependencyWhileBlurred } from '../script/hooks';
import { applyValueResult } from '../script/setters';
import type { FieldProps, FormCurrency, FormField } from '../form-field';
import { isEnteredPassword, withoutAutocomplete } from './special-cases';
import { type Step, answer, as, hooks, lengths, limits, patterns, props, required, requiredMessage } from './steps';

const trimmedLengths = lengths({ minLength: buildMinLength, maxLength: buildMaxLength });

const amountIn = (currency: FormCurrency | undefined, decimals = currency?.decimalDigits): FieldProps => ({
  decimals,
  currency: currency?.code,
});

export const text: Step[] = [
  as(({ information }) => (information.formType === FormType.RBACompleted ? FormFieldType.TextInfo : FormFieldType.Text)),
  answer,
  props(({ name, value }, { formType, currency }) => {
    const isBalance = formType === FormType.SetBalance && name === 'amount';
    return { value, enableMask: isBalance, ...(isBalance && { keyboardType: 'text', ...amountIn(currency) }) };
  }),
  required,
  patterns,
  ({ element, script }) => buildJsValidation(element, script) ?? {},
  trimmedLengths,
  limits('min', 'max'),
  hooks('js_value', 'js_disabled'),
];

export const textarea: Step[] = [
  as(() => FormFieldType.Textarea),
  answer,
  props(({ value, placeholder, desktopRows, mobileRows, resize }) => ({ value, placeholder, desktopRows, mobileRows, resize })),
  required,
  patterns,
  trimmedLengths,
  hooks('js_value'),
];

export const email: Step[] = [
  as(() => FormFieldType.Email),
  answer,
  required,
  ({ element }) => {
    const rule = rulesOf(element).find(({ name }) => name === 'email');
    const check: Check = ({ value }) =>
      !rule || (isEmptyAnswer(value) && !element.required) || EMAIL_VALIDATION_REGEX.test(String(value ?? '').trim());
    return { checks: { email: check }, messages: { email: rule?.message ?? '' } };
  },
  limits('minlength', 'maxlength'),
];

/** Whether the field's own input has the focus, from the moment there is an input. */
const hasFocus = (name: string): Observable<boolean> => {
  const after = (input: Element, events: string[], answer: boolean) =>
    merge(...events.map((event) => fromEvent(input, event))).pipe(
      debounceTime(10),
      map(() => answer),
    );
  return getHtmlElementAsync(document, `#${CSS.escape(name)} input`).pipe(
    switchMap((input) =>
      merge(after(input, ['focus', 'focusin'], true), after(input, ['blur', 'focusout'], false)).pipe(startWith(false)),
    ),
    distinctUntilChanged(),
  );
};

export const currency: Step[] = [
  as(() => FormFieldType.Currency),
  answer,
  props(({ map_to: mapTo, decimals, decimalCharacter, value }, { currency, most }) => ({
    ...amountIn(currency, decimals),
    most,
    mapTo,
    decimalCharacter,
    value,
  })),
  required,
  patterns,
  limits('minlength', 'maxlength', 'min', 'max'),
  ({ element, script }) => ({
    hooks: [
      (field) =>
        bindIfPresent(element.js_value, script, (hook, formScript) =>
          bindScriptDependencyWhileBlurred(field, hook, applyValueResult, formScript, hasFocus(element.name ?? '')),
        ),
    ],
  }),
];

export const password: Step[] = [
  as(({ element, information }) =>
    isEnteredPassword(information.formType, element.name) ? FormFieldType.Password : FormFieldType.PasswordWithConfirmation,
  ),
  answer,
  ({ element, information }) => {
    const { name, required: isRequired, bullet_validations: bullets = [] } = element;
    const isChosen = !isEnteredPassword(information.formType, name);
    const equalTo = rulesOf(element).find((rule) => rule.name === 'equalTo' && rule.value);
    // The control ticks off its list itself. A rule that may take long is checked and reported like any other.
    const isListed = ({ value }: { value?: unknown }) => isQuickPattern(String(value));
    const listed = bullets.filter(isListed);
    const others = bullets.filter((rule) => !isListed(rule)).map((rule) => ({ ...rule, name: 'regex' }));
    const regex = buildRegexValidators({ ...element, validations: [...rulesOf(element), ...others] }, information);
    const listUnmet = (_: unknown, { formControl }: FormField): string =>
      listed
        .filter(({ value }) => !matcherOf(value, information)(String(formControl?.value ?? '')))
        .map(({ message }) => message)
        .join(' · ');
    return {
      props: { bulletValidations: listed, shouldAutocomplete: !withoutAutocomplete.has(information.formType) },
      checks: chainValidators([
        ['requiredInner', buildRequiredInner(isRequired)],
        ...Object.entries(regex.checks),
        ...(isChosen ? [['bulletValidation', buildBulletValidation(listed, information, isRequired)] as const] : []),
        ...(equalTo ? [['equalTo', buildEqualTo(equalTo, information)] as const] : []),
      ]),
      messages: {
        requiredInner: requiredMessage(rulesOf(element), information),
        ...regex.messages,
        bulletValidation: listUnmet,
        equalTo: equalTo?.message ?? '',
      },
      hooks: equalTo && [
        ({ form, formControl }) =>
          form?.get([String(equalTo.value)])?.valueChanges.pipe(map(() => formControl?.updateValueAndValidity())) ??
          new Observable(),
      ],
    };
  },
];
