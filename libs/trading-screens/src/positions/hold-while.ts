import { type Signal, linkedSignal, untracked } from '@angular/core';

/** Keeps its value while a command runs: clients needn't be told what their own command changes. */
export const holdWhile = <Value>(isRunning: Signal<boolean>, value: () => Value): Signal<Value> =>
  linkedSignal<{ value: Value } | undefined, Value>({
    source: () => (isRunning() ? undefined : { value: value() }),
    computation: (current, previous) => (current ?? previous ?? { value: untracked(value) }).value,
  });
