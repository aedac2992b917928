import { type Observable, catchError, firstValueFrom, of, race, timer } from 'rxjs';

/** In ms: then what is known has to do, or nothing would happen after a press while the gateway is silent. */
const LONGEST_WAIT = 3000;

/**
 * For guards, and before clients are told that they lack something: they may have done it on another device, or the broker may have
 * decided since. Resolves once that is known, or can't be found out.
 * @param reading A store's `loadStream()`: it answers at once if what is there isn't old.
 */
export const whenCurrent = (reading: Observable<unknown>): Promise<unknown> =>
  firstValueFrom(race(reading.pipe(catchError(() => of(null))), timer(LONGEST_WAIT)), { defaultValue: null });
