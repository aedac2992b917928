import { type Signal, computed, inject } from '@angular/core';
import { Today } from '@wv/domains/shared/ui';
import { startOfWeek } from 'date-fns';

/** When this week began, as on the client's own calendar, in ms since 1970. It turns by itself. */
export function injectThisWeek(): Signal<number> {
  const today = inject(Today).start;
  return computed(() => +startOfWeek(today(), { weekStartsOn: 1 }));
}
