import { Signal, ValueEqualityFn, computed, effect, signal } from '@angular/core';
import { AbstractControl } from '@angular/forms';

/** What `read` finds in the form control, read again after each of its events; null without a control. */
export function followControl<Found>(
  control: () => AbstractControl | null,
  read: (control: AbstractControl) => Found,
  equal: ValueEqualityFn<Found | null> = Object.is,
): Signal<Found | null> {
  const events = signal(0);
  effect((onCleanup) => {
    const following = control()?.events.subscribe(() => events.update((count) => count + 1));
    onCleanup(() => following?.unsubscribe());
  });
  return computed(
    () => {
      events();
      const bound = control();
      return bound && read(bound);
    },
    { equal },
  );
}
