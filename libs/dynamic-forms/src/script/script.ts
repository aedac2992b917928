import type { AbstractControl, FormGroup } from '@angular/forms';
import { runScript } from '@qk/onboarding';
import type { FormInformation } from '../form-field';

/** A form's script, and whom to tell when it fails. */
export interface FormScript {
  text: string;
  warn: FormInformation['warn'];
}

/** Calls a method of the form's script with a value and all answers, both as JSON. */
export const formEvaluateJsWithFormArg = (method: string, value: string, form: string, script: string): Promise<unknown> =>
  runScript(script, method, [value, form]);

/** The answers of the enabled fields. The form's own record is one change behind while a field reports. */
export const readEnabled = (form: FormGroup): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries(form.controls).flatMap(([name, { enabled, value }]: [string, AbstractControl]) =>
      enabled ? [[name, value]] : [],
    ),
  );
