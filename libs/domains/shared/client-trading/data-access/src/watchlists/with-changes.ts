import { type Signal, inject } from '@angular/core';
import { signalStoreFeature, type, withMethods } from '@ngrx/signals';
import { ignoreFailure } from '@wv/core/util';
import { injectClientQueue } from '@wv/domains/shared/data-access';
import { type Observable, catchError, finalize, switchMap, tap } from 'rxjs';
import type { Watchlist } from '../records/watchlists';
import { WatchlistsApiService } from './watchlists-api.service';
import type { WatchlistChanges } from './watchlists-notifications.controller';
import type { WatchlistItem } from './watchlists-state';

/** The same things, with one of them at another place. */
const move = <Item>(items: readonly Item[], from: number, to: number): Item[] =>
  items.toSpliced(from, 1).toSpliced(to, 0, ...items.slice(from, from + 1));

/**
 * What the client changes about their lists. It shows at once, and goes to the gateway one change after the other, so that the
 * last one stays. After a refusal the lists are read again.
 */
export function withChanges<_>() {
  return signalStoreFeature(
    {
      props: type<{
        watchlistsEntities: Signal<WatchlistItem[]>;
        /** Counts when each begins, and when the gateway has it. */
        _changes: { count: number };
      }>(),
      methods: type<{
        loadWatchlists(): Observable<Watchlist[]>;
        getWatchlist(id: number): WatchlistItem | undefined;
        setActiveWatchlistId(id: number | null): void;
        setUpdatingSymbolById(symbolId: number, isUpdating: boolean): void;
        updateWatchlist(id: number, changes: Partial<Watchlist>): void;
        deleteWatchlist(id: number): void;
        reorderWatchlists(ids: readonly number[]): void;
      }>(),
    },
    withMethods((store, api = inject(WatchlistsApiService), queue = injectClientQueue()) => {
      const load = () => store.loadWatchlists().pipe(ignoreFailure());
      const note = () => void store._changes.count++;
      const send = (request: Observable<unknown>): void => {
        note();
        queue(request.pipe(catchError(load), finalize(note)));
      };
      const idsInOrder = () => store.watchlistsEntities().map(({ id }) => id);

      return {
        /** Opens the new list as soon as the gateway has it. Resolves to whether it does. */
        createWatchlist(name: string): Promise<boolean> {
          const known = new Set(idsInOrder());
          const open = (lists: Watchlist[]) => {
            const created = lists.find(({ id }) => !known.has(id));
            if (created) store.setActiveWatchlistId(created.id);
          };
          return new Promise((resolve) => {
            const creation = api.createWatchlist(name).pipe(tap({ next: () => resolve(true), error: () => resolve(false) }));
            send(creation.pipe(switchMap(load), tap(open)));
          });
        },
        changeWatchlist(id: number, changes: Partial<Pick<Watchlist, 'name' | 'enabled'>>): void {
          store.updateWatchlist(id, { symbolIds: store.getWatchlist(id)?.symbolIds, ...changes });
          send(api.updateWatchlist(id, changes));
        },
        removeWatchlist(id: number): void {
          if (!store.getWatchlist(id)) return; // pressed twice
          store.deleteWatchlist(id);
          send(api.removeWatchlist(id));
        },
        /** Adds an instrument to some lists and takes it out of others. */
        changeInstrument(changes: WatchlistChanges, symbolId: number, symbolName: string, notify = true): void {
          for (const [id, { add }] of Object.entries(changes)) {
            const others = (store.getWatchlist(Number(id))?.symbolIds ?? []).filter((each) => each !== symbolId);
            store.updateWatchlist(Number(id), { symbolIds: add ? [...others, symbolId] : others });
          }
          store.setUpdatingSymbolById(symbolId, true);
          const request = api.addRemoveInstrumentFromWatchlist(changes, symbolId, symbolName, notify);
          send(request.pipe(finalize(() => store.setUpdatingSymbolById(symbolId, false))));
        },

        /** Only moves it on the page, while the client drags; `saveOrder…` sends the new order. */
        moveWatchlist: (from: number, to: number): void => store.reorderWatchlists(move(idsInOrder(), from, to)),
        saveOrderOfWatchlists: (): void => send(api.reorderWatchlists({ watchlistIds: idsInOrder() })),
        moveInstrument: ({ id, symbolIds }: Watchlist, from: number, to: number): void =>
          store.updateWatchlist(id, { symbolIds: move(symbolIds, from, to) }),
        saveOrderOfInstruments: (id: number): void =>
          send(api.reorderWatchlistSymbols(id, { symbolIds: store.getWatchlist(id)?.symbolIds ?? [] })),
      };
    }),
  );
}
