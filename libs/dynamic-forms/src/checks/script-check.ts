import type { FormGroup } from '@angular/forms';
import { isScriptSandboxLoaded, remember } from '@qk/onboarding';
import type { FormElement } from '../description/form-description';
import { type FormScript, formEvaluateJsWithFormArg } from '../script/script';
import { type Checks, rulesOf } from './checks';

/**
 * The check that the form's script makes. With a text of its own the rule expects a yes; without one the script answers with
 * the text of the failure, or nothing. A script that fails refuses no answer: the gateway checks it again.
 */
export function buildJsValidation(
  element: FormElement,
  script?: FormScript,
): { checks: Checks; messages: Record<string, string | (() => string)> } | undefined {
  const rule = rulesOf(element).find(({ name, value }) => name === 'jsValidation' && value != null);
  if (!rule || !script) return undefined;
  const call = remember((answer: string, form: string) =>
    formEvaluateJsWithFormArg(String(rule.value), answer, form, script.text),
  );
  let result: unknown;
  return {
    checks: {
      jsValidation: ({ value, parent }) => {
        const answer = typeof value === 'string' ? value.trim() : (value ?? null);
        if (!isScriptSandboxLoaded() || (!answer && !element.required)) return true;
        try {
          result = call(JSON.stringify(answer), JSON.stringify((parent as FormGroup | null)?.getRawValue() ?? {}));
          return rule.message ? !!result : !result;
        } catch (error) {
          script.warn(`[ONBOARDING] ${rule.value} for ${element.name} failed`, error);
          return true;
        }
      },
    },
    messages: { jsValidation: rule.message || (() => String(result ?? '')) },
  };
}
