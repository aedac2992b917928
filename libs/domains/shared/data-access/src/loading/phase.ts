/**
 * What we have, not what we are doing: once something has come, it is "loaded", also while it is read again and when that fails.
 * `isRefreshing` and `refreshFailed` say so beside it.
 */
export type Phase = 'empty' | 'loading' | 'loaded' | 'failed';

/** Whatever loads gets its phase here, so that the word means the same everywhere. */
export const phaseOf = (state: { isLoaded: boolean; isLoading: boolean; hasFailed: boolean }): Phase =>
  state.isLoaded ? 'loaded' : state.isLoading ? 'loading' : state.hasFailed ? 'failed' : 'empty';
