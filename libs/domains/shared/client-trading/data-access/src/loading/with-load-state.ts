import { computed } from '@angular/core';
import { patchState, signalStoreFeature, type, withComputed, withMethods } from '@ngrx/signals';
import { LoadState } from '@wv/core/data-access';
import type { Phase } from '@wv/domains/shared/data-access';

/** For a store that a loader fills: `phase` tells how far that is, as in every other store. */
export function withLoadState<_>() {
  return signalStoreFeature(
    { state: type<{ loadState: LoadState | undefined }>() },
    withComputed(({ loadState }) => {
      const isLoading = computed(() => loadState() === undefined);
      return {
        isLoading,
        phase: computed((): Phase => (isLoading() ? 'loading' : loadState() === LoadState.Error ? 'failed' : 'loaded')),
      };
    }),
    withMethods((store) => ({ setLoadState: (loadState: LoadState): void => patchState(store, { loadState }) })),
  );
}
