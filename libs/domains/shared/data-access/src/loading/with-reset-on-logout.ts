import { inject, untracked } from '@angular/core';
import { Router } from '@angular/router';
import { signalStoreFeature, type, withHooks } from '@ngrx/signals';
import { injectAuthService, whenClientLeaves } from '@wv/tokens/auth';

/**
 * Empties a store when its client leaves. The store's requests go through `injectWhileSameClient`, or an answer still under
 * way would fill it again. (Without the type parameter TypeScript infers nothing for the store.)
 */
export function withResetOnLogout<_>() {
  return signalStoreFeature(
    { methods: type<{ reset(): void }>() },
    withHooks({
      onInit({ reset }, { clientId } = injectAuthService(), router = inject(Router)) {
        // Before the first page the phone's vault may yet bring the client back.
        if (untracked(clientId) === null && router.navigated) reset();
        whenClientLeaves(reset);
      },
    }),
  );
}
