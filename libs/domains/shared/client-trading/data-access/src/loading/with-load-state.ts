import { computed } from '@angular/core';
import { patchState, signalStoreFeature, type, withComputed, withMethods } from '@ngrx/signals';
import { LoadState } from '@wv/core/data-access';
import { phaseOf } from '@wv/domains/shared/data-access';

/** For a store that `loadForAccount` fills: `phase` says what it has, as in every other store. */
export function withLoadState<_>() {
  return signalStoreFeature(
    { state: type<{ loadState: LoadState | undefined }>() },
    withComputed(({ loadState }) => {
      const isLoading = computed(() => loadState() === undefined);
      const [isLoaded, hasFailed] = [LoadState.Success, LoadState.Error].map((state) => () => loadState() === state);
      return {
        isLoading,
        phase: computed(() => phaseOf({ isLoaded: isLoaded(), isLoading: isLoading(), hasFailed: hasFailed() })),
      };
    }),
    withMethods((store) => ({
      setLoadState: (loadState: LoadState): void => patchState(store, { loadState }),
      /** The client has asked for it again. */
      noteWish: (): void => {
        if (store.loadState() === LoadState.Error) patchState(store, { loadState: undefined });
      },
      /** What has been loaded before stays. */
      noteFailure: (): void => {
        if (store.loadState() === undefined) patchState(store, { loadState: LoadState.Error });
      },
    })),
  );
}
