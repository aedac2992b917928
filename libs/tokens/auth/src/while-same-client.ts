import { toObservable } from '@angular/core/rxjs-interop';
import { EMPTY, MonoTypeOperatorFunction, catchError, defer, filter, takeUntil, takeWhile, throwError } from 'rxjs';
import { injectAuthService } from './auth-service';

/**
 * Makes an operator for requests of a client's data: it ends the stream once the client who subscribed has left, and lets
 * nothing through that arrives later.
 */
export function injectWhileSameClient(): <T>() => MonoTypeOperatorFunction<T> {
  const { clientId } = injectAuthService();
  const clientId$ = toObservable(clientId);
  return () => (source) =>
    defer(() => {
      const asker = clientId();
      // The signal turns before the stream does, and an answer may arrive in between.
      const isStillHere = () => clientId() === asker;
      return source.pipe(
        takeUntil(clientId$.pipe(filter(() => !isStillHere()))),
        takeWhile(isStillHere),
        catchError((error) => (isStillHere() ? throwError(() => error) : EMPTY)),
      );
    });
}
