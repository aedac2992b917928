import { type WritableSignal, linkedSignal } from '@angular/core';

/** Follows the given value until the client types another one, which then stays whatever changes elsewhere. */
export const untilTyped = <Value>(given: () => Value): WritableSignal<Value> =>
  linkedSignal<Value, Value>({
    source: given,
    computation: (value, previous) => (previous && previous.value !== previous.source ? previous.value : value),
  });
