import { type Signal, linkedSignal } from '@angular/core';

/** True from the first opening on: nothing has to exist for a panel before. */
export function wasOpened(open: Signal<boolean>): Signal<boolean> {
  return linkedSignal<boolean, boolean>({
    source: open,
    computation: (isOpen, previous) => isOpen || !!previous?.value,
  });
}
