import type { Injector, Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { AbstractControl } from '@angular/forms';

/** Outside an injection context an injector is needed. */
export const controlToSignal = <T>(control: AbstractControl<T>, injector?: Injector): Signal<T> =>
  toSignal(control.valueChanges, { initialValue: control.value, injector });
