import { FormControl, type ValidatorFn, Validators } from '@angular/forms';

/** Checks a text as it is sent: without the blanks around it. */
export const trimmed = (...validators: ValidatorFn[]): ValidatorFn => {
  const check = Validators.compose(validators);
  return ({ value }) => check?.(new FormControl(String(value).trim())) ?? null;
};
