import { type WritableSignal, effect, signal } from '@angular/core';

/**
 * The trade whose card shows its details on phones, at first the one that Home has led to. "Back" finds it as it was left. Needs an
 * injection context.
 */
export function keepOpenCard(): WritableSignal<number | undefined> {
  const opened = signal<number | undefined>(history.state?.trade);
  effect(() => history.replaceState({ ...history.state, trade: opened() }, ''));
  return opened;
}
