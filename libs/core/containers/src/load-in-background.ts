import { DestroyRef, type Injector, runInInjectionContext } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { comeback, isPhoneShell } from '@wv/core/util';
import { EMPTY, defer, merge, retry, switchMap, take, throwError, timer } from 'rxjs';
import { type WhyNotLoaded, whyNotLoaded } from './why-not-loaded';

/** In ms, after a failure. */
const PAUSE = 30_000;

/**
 * Loads a script that no client waits for, and that none should miss: after a failure it is asked for again, until it is there or a
 * newer release has taken its place.
 * @param load Brings what the script is for, which is then called in the injector's context.
 */
export function loadInBackground(injector: Injector, load: () => Promise<() => unknown>): void {
  const again = () => merge(timer(PAUSE), comeback()).pipe(take(1));
  const isOver = (why: WhyNotLoaded) => why === 'outdated' || why === 'unfit';
  // Older browsers remember a failure until the page is left: so no script is asked for while it can't come. Phones have them all.
  const canLoad = () => navigator.onLine || isPhoneShell();
  defer(() => (canLoad() ? load() : throwError(() => new Error('There is no connection'))))
    .pipe(
      retry({
        delay: (error) => defer(() => whyNotLoaded(error)).pipe(switchMap((why) => (isOver(why) ? EMPTY : again()))),
      }),
      takeUntilDestroyed(injector.get(DestroyRef)),
    )
    .subscribe((start) => runInInjectionContext(injector, start));
}
