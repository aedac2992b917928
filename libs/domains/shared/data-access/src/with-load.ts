import { Injector, Signal, inject, linkedSignal, runInInjectionContext } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { patchState, signalStoreFeature, withLinkedState, withMethods } from '@ngrx/signals';
import { Observable, Subscription, filter, finalize, takeUntil } from 'rxjs';
import { injectAuthService } from '@wv/tokens/auth';

export type Phase = 'empty' | 'loading' | 'loaded' | 'failed';

const signedInClient = (): Signal<unknown> => injectAuthService().clientId;

/** `data` that is loaded once, on demand, for its owner. When the owner changes or leaves, it is `empty` again at once. */
export function withLoad<Data>(empty: Data, fetch: () => Observable<Data>, ownerOf = signedInClient) {
  return signalStoreFeature(
    withLinkedState((_, owner = ownerOf()) => ({
      data: linkedSignal({ source: owner, computation: () => empty }),
      phase: linkedSignal({ source: owner, computation: (): Phase => 'empty' }),
    })),
    withMethods((store, injector = inject(Injector), owner = ownerOf(), owner$ = toObservable(owner)) => {
      let request = Subscription.EMPTY;
      let ended = Promise.resolve();

      const reload = () => {
        const asker = owner();
        const settle = (change: { data?: Data; phase: Phase }) => {
          // `owner` turns before `owner$` does, and an answer may arrive in between.
          if (owner() === asker) patchState(store, change);
        };
        request.unsubscribe();
        patchState(store, { phase: 'loading' });
        ended = new Promise((resolve) => {
          request = runInInjectionContext(injector, fetch)
            .pipe(takeUntil(owner$.pipe(filter(() => owner() !== asker))), finalize(resolve))
            .subscribe({ next: (data) => settle({ data, phase: 'loaded' }), error: () => settle({ phase: 'failed' }) });
        });
      };
      const load = () => {
        if (store.phase() === 'empty' || store.phase() === 'failed') reload();
      };
      const waitForLoad = async () => {
        load();
        while (store.phase() === 'loading') await ended;
      };
      return { load, reload, waitForLoad };
    }),
  );
}
