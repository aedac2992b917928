import type { Injector, Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type AbstractControl, FormArray, FormGroup } from '@angular/forms';

/** The single control of that name; a form without it is a fault of ours. */
export function getFormControl(group: FormGroup, name: string): AbstractControl {
  const control = Object.hasOwn(group.controls, name) ? group.controls[name] : undefined;
  if (!control || control instanceof FormGroup || control instanceof FormArray) {
    throw new Error(`Form control ${name} is missing from the form.`);
  }
  return control;
}

/** Outside an injection context an injector is needed. */
export const controlToSignal = <T>(control: AbstractControl<T>, injector?: Injector): Signal<T> =>
  toSignal(control.valueChanges, { initialValue: control.value, injector });
