import { type Signal, computed } from '@angular/core';
import { LoadState } from '@wv/core/data-access';
import type { Phase } from '@wv/domains/shared/data-access';

interface Loaded {
  isLoading: Signal<boolean>;
  loadState: Signal<LoadState | undefined>;
}

/** Of a store that somebody else fills. */
export const phaseOf = ({ isLoading, loadState }: Loaded): Signal<Phase> =>
  computed(() => (isLoading() ? 'loading' : loadState() === LoadState.Error ? 'failed' : 'loaded'));
