import { type Signal, linkedSignal } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { EMPTY, type MonoTypeOperatorFunction, catchError, defer, filter, takeUntil, takeWhile, throwError } from 'rxjs';
import { injectAuthService } from './auth-service';

/**
 * Makes an operator for requests of somebody's data: it ends the stream once the owner who subscribed has changed, and lets
 * nothing through that arrives later.
 */
export function injectWhileSame(owner: Signal<unknown>): <T>() => MonoTypeOperatorFunction<T> {
  const owner$ = toObservable(owner);
  return () => (source) =>
    defer(() => {
      const asker = owner();
      // The signal turns before the stream does, and an answer may arrive in between.
      const isStillHere = () => owner() === asker;
      return source.pipe(
        takeUntil(owner$.pipe(filter(() => !isStillHere()))),
        takeWhile(isStillHere),
        catchError((error) => (isStillHere() ? throwError(() => error) : EMPTY)),
      );
    });
}

/** For what belongs to the signed-in client. */
export const injectWhileSameClient = (): (<T>() => MonoTypeOperatorFunction<T>) => injectWhileSame(injectAuthService().clientId);

/** For a request that ends the session, maybe before its answer is there: only another client must not hear of it. */
export function injectWhileNobodyElse(): <T>() => MonoTypeOperatorFunction<T> {
  const latest = linkedSignal<string | null, string | null>({
    source: injectAuthService().clientId,
    computation: (client, previous) => client ?? previous?.value ?? null,
  });
  return injectWhileSame(latest);
}
