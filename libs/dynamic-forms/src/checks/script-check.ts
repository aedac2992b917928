import type { AbstractControl } from '@angular/forms';
import { canRunScripts, remember } from '@qk/onboarding';
import type { FormElement } from '../description/form-description';
import { type FormScript, formEvaluateJsWithFormArg } from '../script/script';
import { type Checks, rulesOf } from './checks';

/**
 * The check that the form's script makes. If the rule has a text of its own, the script says whether the answer is fine;
 * otherwise it returns the text of the failure, or nothing. Until it has answered, its previous result counts. If the script
 * fails, every answer passes: the gateway checks them again.
 */
export function buildJsValidation(
  element: FormElement,
  script?: FormScript,
): { checks: Checks; messages: Record<string, string | (() => string)> } | undefined {
  const rule = rulesOf(element).find(({ name, value }) => name === 'jsValidation' && value != null);
  if (!rule || !script) return undefined;
  let result: unknown;
  let isRight = true;
  const ask = remember(async (answer: string, form: string, control: AbstractControl) => {
    try {
      result = await formEvaluateJsWithFormArg(String(rule.value), answer, form, script.text);
      isRight = rule.message ? !!result : !result;
    } catch (error) {
      script.warn(`[ONBOARDING] ${rule.value} for ${element.name} failed`, error);
      isRight = true;
    }
    // Its value is the same, so only those who follow its errors are notified.
    control.updateValueAndValidity({ emitEvent: false });
    control.setErrors(control.errors);
  });
  return {
    checks: {
      jsValidation: (control) => {
        const { value, parent } = control;
        const answer = typeof value === 'string' ? value.trim() : (value ?? null);
        if (!canRunScripts()) return true;
        void ask(JSON.stringify(answer), JSON.stringify(parent?.getRawValue() ?? {}), control);
        return isRight;
      },
    },
    messages: { jsValidation: rule.message || (() => String(result ?? '')) },
  };
}
