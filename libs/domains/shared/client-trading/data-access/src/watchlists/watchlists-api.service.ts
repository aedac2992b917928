import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway, RETRIES } from '@wv/core/data-access';
import { type MonoTypeOperatorFunction, type Observable, catchError, defaultIfEmpty, forkJoin, map, of, tap } from 'rxjs';
import * as z from 'zod/mini';
import { type Refusals, injectTellFailure } from '../notices/tell-failure';
import { WatchlistErrorTypes } from '../records/enumerations';
import { type Watchlist, WatchlistsV4DataSchema } from '../records/watchlists';
import { type WatchlistChanges, WatchlistsNotificationsController } from './watchlists-notifications.controller';

const tagOf = (name: string) => `[TRADING][WatchlistsApiService][${name}]`;
const anything = z.unknown();

/** The client's watchlists at the gateway. It tells the client itself when a change fails. */
@Service()
export class WatchlistsApiService {
  private readonly gateway = inject(Gateway);
  private readonly tellFailure = injectTellFailure();
  private readonly changeNotices = inject(WatchlistsNotificationsController);

  getWatchlists(): Observable<Watchlist[]> {
    const call = { tag: tagOf('getWatchlists'), retries: RETRIES };
    return this.gateway.get(API.watchlists.getWatchlists, WatchlistsV4DataSchema, call).pipe(map(({ data }) => data));
  }

  createWatchlist(name: string): Observable<unknown> {
    const text = 'notif_center_push_youHaveReachedTheMaxNumber';
    return this.gateway
      .post(API.watchlists.createWatchlist, anything, { body: { name } })
      .pipe(this.explained('createWatchlist', { [WatchlistErrorTypes.WatchlistsMaxNumberExceeded]: { text } }));
  }

  removeWatchlist(id: number): Observable<unknown> {
    const call = { params: { id } };
    return this.gateway.delete(API.watchlists.removeWatchlist, anything, call).pipe(this.explained('removeWatchlist'));
  }

  updateWatchlist(id: number, changes: Partial<Pick<Watchlist, 'name' | 'enabled'>>): Observable<unknown> {
    const call = { params: { id }, changes };
    return this.gateway.patch(API.watchlists.updateWatchlist, anything, call).pipe(this.explained('updateWatchlist'));
  }

  /** An order that leaves out what the client has added elsewhere is refused, and the lists are read again. */
  reorderWatchlists(changes: { watchlistIds: readonly number[] }): Observable<unknown> {
    return this.gateway.put(API.watchlists.reorderWatchlists, anything, { changes }).pipe(this.explained('reorderWatchlists'));
  }

  reorderWatchlistSymbols(watchlistId: number, changes: { symbolIds: readonly number[] }): Observable<unknown> {
    const call = { params: { watchlistId }, changes };
    return this.gateway
      .put(API.watchlists.reorderWatchlistSymbols, anything, call)
      .pipe(this.explained('reorderWatchlistSymbols'));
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
    const text = 'notif_center_push_youHaveReachedTheMaximum';
    return this.gateway
      .post(API.watchlists.addInstrumentToWatchlist, anything, call)
      .pipe(this.explained('addInstrumentToWatchlist', { [WatchlistErrorTypes.SymbolMaxNumberExceeded]: { text } }));
  }

  private removeInstrument(watchlistId: number, symbolId: number): Observable<unknown> {
    const call = { params: { watchlistId, symbolId } };
    return this.gateway
      .delete(API.watchlists.removeInstrumentFromWatchlist, anything, call)
      .pipe(this.explained('removeInstrumentFromWatchlist'));
  }

  private explained<Answer>(name: string, expected?: Refusals): MonoTypeOperatorFunction<Answer> {
    return tap({ error: (error) => this.tellFailure(error, tagOf(name), expected) });
  }
}
