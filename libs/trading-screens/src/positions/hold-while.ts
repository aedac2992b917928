import { type Signal, linkedSignal, untracked } from '@angular/core';

/** Keeps its value while a command of our own runs: what that changes is no news to the client who gave it. */
export const holdWhile = <Value>(isRunning: Signal<boolean>, value: () => Value): Signal<Value> =>
  linkedSignal<{ value: Value } | undefined, Value>({
    source: () => (isRunning() ? undefined : { value: value() }),
    computation: (current, previous) => (current ?? previous ?? { value: untracked(value) }).value,
  });
