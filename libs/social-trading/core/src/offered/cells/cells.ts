import { type EffectRef, type Injector, type Signal, computed, effect, untracked } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { AbstractControl } from '@angular/forms';
import { debounceTime } from 'rxjs';

export type Cells<Values extends readonly unknown[]> = { readonly [At in keyof Values]: Signal<Values[At]> };

export const valuesOf = <Values extends readonly unknown[]>(cells: Cells<Values>): Values =>
  cells.map((cell: Signal<unknown>) => cell()) as unknown as Values;

export const computedFrom = <const Values extends readonly unknown[], Result>(
  compute: (...values: Values) => Result,
  cells: Cells<Values>,
): Signal<Result> => computed(() => compute(...valuesOf(cells)));

/** Only the given cells call it again, not what it reads besides. */
export const effectFrom = <const Values extends readonly unknown[]>(
  act: (...values: Values) => void,
  cells: Cells<Values>,
): EffectRef =>
  effect(() => {
    const values = valuesOf(cells);
    untracked(() => act(...values));
  });

/** The control's value, once it has been left alone for `quiet` ms. */
export const debouncedControlSignal = <Value>(control: AbstractControl<Value>, quiet = 0, injector?: Injector): Signal<Value> =>
  toSignal(control.valueChanges.pipe(debounceTime(quiet)), { initialValue: control.value, injector });
