import { effect, inject, untracked } from '@angular/core';
import { Router } from '@angular/router';
import { signalStoreFeature, type, withHooks, withMethods } from '@ngrx/signals';
import { injectAuthService, injectWhileSameClient } from '@wv/tokens/auth';

/**
 * Empties a store when its client leaves. A request whose answer the store takes goes through its `whileSameClient`, so that
 * an answer still under way is dropped as well. (Without the type parameter TypeScript infers nothing for the store.)
 */
export function withResetOnLogout<_>() {
  return signalStoreFeature(
    { methods: type<{ reset(): void }>() },
    withMethods((_, whileSameClient = injectWhileSameClient()) => ({ whileSameClient })),
    withHooks({
      onInit({ reset }, { clientId } = injectAuthService(), router = inject(Router)) {
        let client = untracked(clientId);
        // Before the first page the phone's vault may yet bring the client back.
        if (client === null && router.navigated) reset();
        effect(() => {
          const [left, now] = [client, clientId()];
          client = now;
          if (left !== null && left !== now) untracked(reset);
        });
      },
    }),
  );
}
