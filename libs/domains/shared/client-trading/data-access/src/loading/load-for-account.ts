import { inject } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { LoadState } from '@wv/core/data-access';
import { exponentialRetry } from '@wv/core/util';
import { injectUserStore } from '@wv/tokens/user';
import { Observable, catchError, combineLatest, EMPTY, map, startWith, switchMap } from 'rxjs';
import { RefreshTradingDataService } from './refresh-trading-data.service';

interface Store<Data> {
  load: (account: number) => Observable<Data>;
  take: (data: Data) => void;
  setLoadState: (state: LoadState) => void;
}

/** Loads what belongs to the active trading account, again after each change of it and whenever a refresh is asked for. */
export function loadForAccount<Data>({ load, take, setLoadState }: Store<Data>): void {
  const refreshes = inject(RefreshTradingDataService).refreshTradingData$.pipe(startWith(undefined));
  const account$ = toObservable(injectUserStore().tradingAccountId);
  combineLatest([account$, refreshes])
    .pipe(
      map(([account]) => account),
      // The newest request wins; without an account there is none.
      switchMap((account) =>
        account
          ? load(account).pipe(
              exponentialRetry(),
              catchError(() => {
                setLoadState(LoadState.Error);
                return EMPTY;
              }),
            )
          : EMPTY,
      ),
    )
    .subscribe(take);
}
