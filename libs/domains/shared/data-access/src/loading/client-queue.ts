import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ignoreFailure } from '@wv/core/util';
import { injectWatchClient, injectWhileSameClient } from '@wv/tokens/auth';
import { EMPTY, type Observable, Subject, concatMap, defer } from 'rxjs';

/**
 * Makes a function that sends a client's changes one after the other, so that the last one stays. Those that still wait when
 * the client leaves are dropped: they must not reach what belongs to the next.
 */
export function injectClientQueue(): (change: Observable<unknown>) => void {
  const watchClient = injectWatchClient();
  const whileSameClient = injectWhileSameClient();
  const changes = new Subject<Observable<unknown>>();
  changes
    .pipe(
      concatMap((change) => change.pipe(ignoreFailure())),
      takeUntilDestroyed(),
    )
    .subscribe();
  return (change) => {
    const isStillHere = watchClient();
    changes.next(defer(() => (isStillHere() ? change.pipe(whileSameClient()) : EMPTY)));
  };
}
