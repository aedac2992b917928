import { inject } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { exponentialRetry } from '@wv/core/util';
import { injectWhileSameClient } from '@wv/tokens/auth';
import { injectUserStore } from '@wv/tokens/user';
import { EMPTY, Observable, catchError, merge, switchMap, tap } from 'rxjs';
import { RefreshTradingDataService } from './refresh-trading-data.service';

interface Settings<Data> {
  load: (account: number) => Observable<Data>;
  take: (data: Data) => void;
  fail: () => void;
  /** Called as soon as another account is active. */
  leave?: () => void;
  /** Occasions to load again, besides a new account and a general refresh. */
  occasions?: Observable<unknown>;
}

/** Loads what belongs to the active trading account. The newest request wins, and none outlives its client. */
export function loadForAccount<Data>({ load, take, fail, leave, occasions = EMPTY }: Settings<Data>): void {
  const account = injectUserStore().tradingAccountId;
  const whileSameClient = injectWhileSameClient();
  const { refreshTradingData$ } = inject(RefreshTradingDataService);
  const fromGateway = (id: number) =>
    load(id).pipe(
      exponentialRetry(),
      whileSameClient(),
      catchError(() => {
        fail();
        return EMPTY;
      }),
    );
  merge(toObservable(account).pipe(tap(leave)), refreshTradingData$, occasions)
    .pipe(
      switchMap(() => {
        const id = account();
        return id ? fromGateway(id) : EMPTY;
      }),
    )
    .subscribe(take);
}
