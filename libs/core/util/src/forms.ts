import { type AbstractControl, FormArray, FormGroup } from '@angular/forms';

/** The single control of that name; a form without it is a fault of ours. */
export function getFormControl(group: FormGroup, name: string): AbstractControl {
  const control = Object.hasOwn(group.controls, name) ? group.controls[name] : undefined;
  if (!control || control instanceof FormGroup || control instanceof FormArray) {
    throw new Error(`Form control ${name} is missing from the form.`);
  }
  return control;
}
