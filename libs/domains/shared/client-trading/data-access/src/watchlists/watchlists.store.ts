import { Injector, inject } from '@angular/core';
import { patchState, signalStore, withHooks, withMethods, withProps } from '@ngrx/signals';
import { setAllEntities } from '@ngrx/signals/entities';
import { Logger } from '@wv/core/data-access';
import { keepStored } from '@wv/core/util';
import { withResetOnLogout } from '@wv/domains/shared/data-access';
import { injectWhileSameClient } from '@wv/tokens/auth';
import { EMPTY, type Observable, defer, finalize, of, switchMap, tap } from 'rxjs';
import type { Watchlist } from '../records/watchlists';
import { hideListsOfCloneEditions } from './hidden-watchlists';
import { keepTopListsSorted } from './keep-top-lists-sorted';
import { ACTIVE_KEY, HIDDEN_KEY, parseHiddenWatchlistsState, parseWatchlistsState } from './stored-watchlists';
import { WatchlistsApiService } from './watchlists-api.service';
import { watchlists } from './watchlists-state';
import { withChanges } from './with-changes';
import { withLists } from './with-lists';

/** In ms. */
const LONGEST_AGE = 5 * 60_000;

/** The client's watchlists: the broker's by kind of market, and own ones. */
export const WatchlistsStore = signalStore(
  { providedIn: 'root' },
  withLists(),
  withResetOnLogout(),
  withProps(() => ({ _changes: { count: 0 } })),
  withMethods((store, api = inject(WatchlistsApiService), whileSameClient = injectWhileSameClient()) => {
    let readAt = 0;
    /** An answer from before the client's last change would undo it on the page. */
    const readLists = (): Observable<Watchlist[]> =>
      defer(() => {
        const { count } = store._changes;
        return api.getWatchlists().pipe(switchMap((lists) => (store._changes.count === count ? of(lists) : readLists())));
      });
    const loadWatchlists = (): Observable<Watchlist[]> => {
      patchState(store, { isLoaded: false });
      if (store.isLoading()) return EMPTY;
      return defer(() => {
        patchState(store, { isLoading: true, error: false });
        return readLists();
      }).pipe(
        whileSameClient(),
        tap({
          next: (lists) => {
            readAt = Date.now();
            const items = lists.map((list) => ({ ...list, processing: false }));
            patchState(store, setAllEntities(items, watchlists), { isLoaded: true, isFirstRequest: false });
            store.showChosenWatchlist();
          },
          error: () => patchState(store, { error: true }),
        }),
        finalize(() => patchState(store, { isLoading: false })),
      );
    };
    return {
      loadWatchlists,
      /** The client may have changed them on another device. */
      areOutdated: (): boolean => !store.isLoaded() || Math.abs(Date.now() - readAt) > LONGEST_AGE,
    };
  }),
  withChanges(),
  withHooks({
    onInit(store, logger = inject(Logger), injector = inject(Injector)) {
      keepStored(ACTIVE_KEY, {
        parse: (text) => parseWatchlistsState(text, logger),
        take: ({ activeWatchlistId: id }) => patchState(store, { activeWatchlistId: id, chosenWatchlistId: id }),
        read: () => ({ activeWatchlistId: store.chosenWatchlistId() }),
      });
      keepStored(HIDDEN_KEY, {
        parse: (text) => parseHiddenWatchlistsState(text, logger),
        take: (stored) => patchState(store, stored),
        read: () => ({ hiddenWatchlistsForAllAccounts: store.hiddenWatchlistsForAllAccounts() }),
      });
      void hideListsOfCloneEditions(store, injector);

      keepTopListsSorted(store, injector);
    },
  }),
);
export type WatchlistsStore = InstanceType<typeof WatchlistsStore>;
