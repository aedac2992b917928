import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import { type Observable, catchError, defaultIfEmpty, forkJoin, map, of, throwError } from 'rxjs';
import * as z from 'zod/mini';
import { TradingNotices } from '../notices/trading-notices';
import { WatchlistErrorTypes } from '../records/enumerations';
import { type Watchlist, WatchlistsV4DataSchema } from '../records/others';
import { type WatchlistChanges, WatchlistsNotificationsController } from './watchlists-notifications.controller';

const tagOf = (name: string) => `[TRADING][WatchlistsApiService][${name}]`;
const anything = z.unknown();

@Service()
export class WatchlistsApiService {
  private readonly gateway = inject(Gateway);
  private readonly notices = inject(TradingNotices);
  private readonly changeNotices = inject(WatchlistsNotificationsController);

  getWatchlists(): Observable<Watchlist[]> {
    const call = { tag: tagOf('getWatchlists') };
    return this.gateway.get(API.watchlists.getWatchlists, WatchlistsV4DataSchema, call).pipe(map(({ data }) => data));
  }

  createWatchlist(name: string): Observable<unknown> {
    return this.gateway.post(API.watchlists.createWatchlist, anything, { body: { name } }).pipe(
      catchError((error) => {
        const text = 'notif_center_push_youHaveReachedTheMaxNumber';
        const expected = { [WatchlistErrorTypes.WatchlistsMaxNumberExceeded]: { kind: 'error', text } } as const;
        this.notices.explain(error, tagOf('createWatchlist'), expected);
        return throwError(() => error);
      }),
    );
  }

  removeWatchlist(id: number): Observable<unknown> {
    const call = { tag: tagOf('removeWatchlist'), params: { id } };
    return this.gateway.delete(API.watchlists.removeWatchlist, anything, call);
  }

  updateWatchlist(id: number, body: Partial<Pick<Watchlist, 'name' | 'enabled'>>): Observable<unknown> {
    return this.gateway.patch(API.watchlists.updateWatchlist, anything, {
      tag: tagOf('updateWatchlist'),
      params: { id },
      body,
    });
  }

  reorderWatchlists(body: { watchlistIds: readonly number[] }): Observable<unknown> {
    return this.gateway.put(API.watchlists.reorderWatchlists, anything, { tag: tagOf('reorderWatchlists'), body });
  }

  reorderWatchlistSymbols(watchlistId: number, body: { symbolIds: readonly number[] }): Observable<unknown> {
    const call = { tag: tagOf('reorderWatchlistSymbols'), params: { watchlistId }, body };
    return this.gateway.put(API.watchlists.reorderWatchlistSymbols, anything, call);
  }

  /** Lets every request finish before it fails with the first failure: what the lists hold then has to be read again. */
  addRemoveInstrumentFromWatchlist(
    changes: WatchlistChanges,
    symbolId: number,
    symbolName: string,
    notify = true,
  ): Observable<unknown[]> {
    const requests = Object.entries(changes).map(([id, { add }]) =>
      (add ? this.addInstrument(Number(id), symbolId) : this.removeInstrument(Number(id), symbolId)).pipe(
        map((answer) => ({ answer, error: undefined })),
        catchError((error) => of({ answer: undefined, error })),
      ),
    );
    return forkJoin(requests).pipe(
      defaultIfEmpty([]),
      map((ends) => {
        const failed = ends.find(({ error }) => error);
        if (failed) throw failed.error;
        if (notify) this.changeNotices.showAddRemoveInstrumentNotification(changes, symbolName);
        return ends.map(({ answer }) => answer);
      }),
    );
  }

  private addInstrument(watchlistId: number, symbol: number): Observable<unknown> {
    const call = { params: { watchlistId }, body: { symbol } };
    return this.gateway.post(API.watchlists.addInstrumentToWatchlist, anything, call).pipe(
      catchError((error) => {
        const text = 'notif_center_push_youHaveReachedTheMaximum';
        const expected = { [WatchlistErrorTypes.SymbolMaxNumberExceeded]: { kind: 'error', text } } as const;
        this.notices.explain(error, tagOf('addInstrumentToWatchlist'), expected);
        return throwError(() => error);
      }),
    );
  }

  private removeInstrument(watchlistId: number, symbolId: number): Observable<unknown> {
    const call = { tag: tagOf('removeInstrumentFromWatchlist'), params: { watchlistId, symbolId } };
    return this.gateway.delete(API.watchlists.removeInstrumentFromWatchlist, anything, call);
  }
}
