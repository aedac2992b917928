import { type Signal, computed } from '@angular/core';
import { displayBy } from './display-by';

/** The options whose text contains what was typed, in their order; all of them if nothing was. */
export function searchOptions(options: Signal<readonly unknown[]>, textField: Signal<string | undefined>, typed: Signal<string>) {
  const texts = computed(() => options().map((option) => displayBy(option, textField()).toLowerCase()));
  return computed(() => {
    const term = typed().toLowerCase();
    return term ? options().filter((_, index) => texts()[index].includes(term)) : options();
  });
}
