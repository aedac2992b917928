import { type Signal, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ServerTimeService } from '@wv/core/data-access';
import { startOfWeek } from 'date-fns';
import { interval, map } from 'rxjs';

/** In ms. */
const MINUTE = 60_000;

/** When this week began, as on the client's own calendar, in ms since 1970. It turns by itself. */
export function injectThisWeek(): Signal<number> {
  const clock = inject(ServerTimeService);
  const find = () => +startOfWeek(clock.getDate(), { weekStartsOn: 1 });
  return toSignal(interval(MINUTE).pipe(map(find)), { initialValue: find() });
}
