import { type } from '@ngrx/signals';
import { entityConfig } from '@ngrx/signals/entities';
import { environment } from '@wv/core/config';
import type { WatchlistTypeEnum } from '../records/enumerations';
import type { Watchlist } from '../records/watchlists';
import type { HiddenWatchlists } from './stored-watchlists';

/** "My watchlist" and four more of the client's own. */
export const MAX_CUSTOM_WATCHLISTS_NUMBER = 5;
export const TOP_WATCHLIST_SYMBOLS_LIMIT = 40;

export interface WatchlistItem extends Watchlist {
  /** A request for this list is in progress. */
  processing: boolean;
}
export const watchlists = entityConfig({ entity: type<WatchlistItem>(), collection: 'watchlists' });

export interface WatchlistsState extends HiddenWatchlists {
  /** The list that is shown: the client's choice, or the first one while that is missing. */
  activeWatchlistId: number | null;
  chosenWatchlistId: number | null;
  reordering: boolean;
  error: boolean;
  isLoaded: boolean;
  isLoading: boolean;
  isFirstRequest: boolean;
  /** By instrument: it is being added somewhere, or removed. */
  updatingSymbolById: Record<number, boolean>;
  hiddenWatchlists: readonly WatchlistTypeEnum[];
  hideWatchlists: boolean;
}
export const initialState: WatchlistsState = {
  activeWatchlistId: null,
  chosenWatchlistId: null,
  reordering: false,
  error: false,
  isLoaded: false,
  isLoading: false,
  isFirstRequest: true,
  updatingSymbolById: {},
  hiddenWatchlists: [],
  hiddenWatchlistsForAllAccounts: {},
  hideWatchlists: environment.featureFlags.hideSystemicWatchlistForCloneApps,
};
