import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { injectAuthService, injectWhileSameClient } from '@wv/tokens/auth';
import { EMPTY, type Observable, Subject, catchError, concatMap, defer } from 'rxjs';

/**
 * Makes a function that sends a client's changes one after the other, so that the last one stays. Those that still wait when
 * the client leaves are dropped: they must not reach what belongs to the next.
 */
export function injectClientQueue(): (change: Observable<unknown>) => void {
  const [{ clientId }, whileSameClient] = [injectAuthService(), injectWhileSameClient()];
  const changes = new Subject<Observable<unknown>>();
  changes
    .pipe(
      concatMap((change) => change.pipe(catchError(() => EMPTY))), // logged where it arises
      takeUntilDestroyed(),
    )
    .subscribe();
  return (change) => {
    const client = clientId();
    changes.next(defer(() => (clientId() === client ? change.pipe(whileSameClient()) : EMPTY)));
  };
}
