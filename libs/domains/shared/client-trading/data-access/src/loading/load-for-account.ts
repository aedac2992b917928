import { computed, inject } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { retryUntilAnswered } from '@wv/core/data-access';
import { injectAuthService, injectWhileSame } from '@wv/tokens/auth';
import { injectUserStore } from '@wv/tokens/user';
import { EMPTY, type Observable, merge, switchMap, tap } from 'rxjs';
import { RefreshTradingDataService } from './refresh-trading-data.service';

/** In ms, after a failure. */
const PAUSE = 30_000;

interface Settings<Data> {
  load: (account: number) => Observable<Data>;
  take: (data: Data) => void;
  /** Those that `take` fills. */
  stores: readonly { noteWish: () => void; noteFailure: () => void }[];
  /** It is there for clients without an account too. */
  isForEveryone?: boolean;
  /** Occasions to load again, besides a new account and a general refresh. */
  occasions?: Observable<unknown>;
}

/** Loads what belongs to the active trading account. The newest request wins, and none outlives its client. */
export function loadForAccount<Data>({ load, take, stores, isForEveryone, occasions = EMPTY }: Settings<Data>): void {
  const account = injectUserStore().tradingAccountId;
  const { clientId } = injectAuthService();
  // After a log-in in another tab, the account may be known here before its client is.
  const owner = computed(() => `${clientId()} ${account()}`);
  const whileSameOwner = injectWhileSame(owner);
  const { refreshTradingData$ } = inject(RefreshTradingDataService);
  const fromGateway = (id: number) =>
    load(id).pipe(
      tap({ error: () => stores.forEach((store) => store.noteFailure()) }),
      retryUntilAnswered(PAUSE), // callers that wait for the true state have to get it in the end
      whileSameOwner(),
    );
  const wishes = refreshTradingData$.pipe(tap(() => stores.forEach((store) => store.noteWish())));
  merge(toObservable(owner), wishes, occasions)
    .pipe(
      switchMap(() => {
        const id = account();
        return id || (isForEveryone && clientId()) ? fromGateway(id ?? 0) : EMPTY;
      }),
    )
    .subscribe(take);
}
