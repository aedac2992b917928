import { Service, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type Watchlist, WatchlistsApiService, WatchlistsStore } from '@wv/domains/shared/client-trading/data-access';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { EMPTY, type Observable, Subject, catchError, concatMap, defer, switchMap } from 'rxjs';

/** The client's changes to their lists. They show at once; if the gateway refuses one, the lists are loaded again. */
@Service()
export class WatchlistChanges {
  private readonly api = inject(WatchlistsApiService);
  private readonly store = inject(WatchlistsStore);
  private readonly notifications = inject(NotificationController);
  /** One after the other, so that the last order is the one that stays. */
  private readonly requests = new Subject<Observable<unknown>>();

  constructor() {
    const restore = () => {
      void this.notifications.genericError();
      return this.load();
    };
    this.requests
      .pipe(
        concatMap((request) => request.pipe(catchError(restore))),
        takeUntilDestroyed(),
      )
      .subscribe();
  }

  /** The new list becomes the active one. If it fails, the client has already been told. */
  create(name: string): void {
    const known = new Set(this.store.watchlistsEntities().map(({ id }) => id));
    this.api
      .createWatchlist(name)
      .pipe(
        switchMap(() => this.load()),
        catchError(() => EMPTY),
      )
      .subscribe((lists) => {
        const created = lists.find(({ id }) => !known.has(id));
        if (created) this.store.setActiveWatchlistId(created.id);
      });
  }

  update({ id }: Watchlist, changes: Partial<Pick<Watchlist, 'name' | 'enabled'>>): void {
    this.store.updateWatchlist(id, { symbolIds: this.store.getWatchlist(id)?.symbolIds, ...changes });
    this.requests.next(this.api.updateWatchlist(id, changes));
  }

  remove({ id }: Watchlist): void {
    this.store.deleteWatchlist(id);
    this.requests.next(this.api.removeWatchlist(id));
  }

  removeInstrument({ id, name, symbolIds }: Watchlist, symbolId: number): void {
    this.store.updateWatchlist(id, { symbolIds: symbolIds.filter((each) => each !== symbolId) });
    this.requests.next(this.api.addRemoveInstrumentFromWatchlist({ [id]: { add: false, name } }, symbolId, '', false));
  }

  moveList(from: number, to: number): void {
    this.store.reorderWatchlists(
      move(
        this.store.watchlistsEntities().map(({ id }) => id),
        from,
        to,
      ),
    );
  }
  saveOrderOfLists(): void {
    const watchlistIds = this.store.watchlistsEntities().map(({ id }) => id);
    this.requests.next(this.api.reorderWatchlists({ watchlistIds }));
  }

  moveInstrument({ id, symbolIds }: Watchlist, from: number, to: number): void {
    this.store.updateWatchlist(id, { symbolIds: move(symbolIds, from, to) });
  }
  saveOrder({ id }: Watchlist): void {
    const symbolIds = this.store.getWatchlist(id)?.symbolIds ?? [];
    this.requests.next(this.api.reorderWatchlistSymbols(id, { symbolIds }));
  }

  private load(): Observable<Watchlist[]> {
    return defer(() => this.store.loadWatchlists()).pipe(catchError(() => EMPTY));
  }
}

/** The same things, with one of them at another place. */
export function move<Item>(items: readonly Item[], from: number, to: number): Item[] {
  const moved = items.toSpliced(from, 1);
  return from in items ? moved.toSpliced(to, 0, items[from] as Item) : moved;
}
