import { Injector, inject } from '@angular/core';
import { patchState, signalStore, withHooks, withMethods } from '@ngrx/signals';
import { setAllEntities } from '@ngrx/signals/entities';
import { Logger } from '@wv/core/data-access';
import { keepStored } from '@wv/core/util';
import { withResetOnLogout } from '@wv/domains/shared/data-access';
import { injectWhileSameClient } from '@wv/tokens/auth';
import { EMPTY, type Observable, defer, finalize, tap } from 'rxjs';
import type { Watchlist } from '../records/others';
import { hideListsOfCloneEditions } from './hidden-watchlists';
import { keepTopListsSorted } from './keep-top-lists-sorted';
import { ACTIVE_KEY, HIDDEN_KEY, parseHiddenWatchlistsState, parseWatchlistsState } from './stored-watchlists';
import { WatchlistsApiService } from './watchlists-api.service';
import type { WatchlistChanges } from './watchlists-notifications.controller';
import { watchlists } from './watchlists-state';
import { withLists } from './with-lists';

/** The client's watchlists: the broker's by kind of market, and own ones. */
export const WatchlistsStore = signalStore(
  { providedIn: 'root' },
  withLists(),
  withResetOnLogout(),
  withMethods((store, api = inject(WatchlistsApiService), whileSameClient = injectWhileSameClient()) => {
    const loadWatchlists = (): Observable<Watchlist[]> => {
      patchState(store, { isLoaded: false });
      if (store.isLoading()) return EMPTY;
      return defer(() => {
        patchState(store, { isLoading: true, error: false });
        return api.getWatchlists();
      }).pipe(
        whileSameClient(),
        tap({
          next: (lists) => {
            const items = lists.map((list) => ({ ...list, processing: false }));
            patchState(store, setAllEntities(items, watchlists), { isLoaded: true, isFirstRequest: false });
            store.setActiveWatchlistId(store.activeWatchlistId());
          },
          error: () => patchState(store, { error: true }),
        }),
        finalize(() => patchState(store, { isLoading: false })),
      );
    };
    return {
      loadWatchlists,
      createWatchlist(name: string): void {
        api.createWatchlist(name).subscribe({ error: () => undefined }); // the client has been told
      },
      /** Adds an instrument to some lists and takes it out of others, at the gateway and here. */
      changeInstrument(changes: WatchlistChanges, symbolId: number, symbolName: string): void {
        store.setUpdatingSymbolById(symbolId, true);
        api
          .addRemoveInstrumentFromWatchlist(changes, symbolId, symbolName)
          .pipe(
            whileSameClient(),
            finalize(() => store.setUpdatingSymbolById(symbolId, false)),
          )
          .subscribe({
            next: () => {
              for (const [id, { add }] of Object.entries(changes)) {
                const others = (store.getWatchlist(Number(id))?.symbolIds ?? []).filter((each) => each !== symbolId);
                store.updateWatchlist(Number(id), { symbolIds: add ? [...others, symbolId] : others });
              }
            },
            // Some of the lists may have changed.
            error: () => loadWatchlists().subscribe({ error: () => undefined }),
          });
      },
    };
  }),
  withHooks({
    onInit(store, logger = inject(Logger), injector = inject(Injector)) {
      keepStored(ACTIVE_KEY, {
        parse: (text) => parseWatchlistsState(text, logger),
        take: (stored) => patchState(store, stored),
        read: () => ({ activeWatchlistId: store.activeWatchlistId() }),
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
