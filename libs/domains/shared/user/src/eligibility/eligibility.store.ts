import { computed, inject } from '@angular/core';
import { patchState, signalStore, withComputed, withHooks, withMethods } from '@ngrx/signals';
import { rxMethod } from '@ngrx/signals/rxjs-interop';
import { Logger } from '@wv/core/data-access';
import { exponentialRetry } from '@wv/core/util';
import { injectWhileSameClient } from '@wv/tokens/auth';
import { EMPTY, catchError, defer, filter, pipe, switchMap, tap } from 'rxjs';
import { UserState } from '../user-state';
import { UserStore } from '../user.store';
import { withClientState } from '../with-client-state';
import { EligibilityApiService, EligibilityEntry } from './eligibility-api.service';
import { EligibilityFlag, EligibilityFlagAction } from './eligibility-flag';

interface State {
  /** Null until the first answer. */
  eligibilityFlags: EligibilityEntry[] | null;
  isLoading: boolean;
  /** Of the last load. */
  error: unknown;
}
const initial: State = { eligibilityFlags: null, isLoading: false, error: undefined };

/** A change of any of them may change the client's features. */
type Circumstances = Pick<UserState, 'brandName' | 'tradingAccountId' | 'country' | 'preferredLanguage'>;

/** Which features the client may see, and which step comes first. */
export const EligibilityStore = signalStore(
  { providedIn: 'root' },
  withClientState(initial),
  withComputed(({ eligibilityFlags, isLoading, error }) => ({
    isEligibilityAvailable: computed(() => !!eligibilityFlags()?.length && !isLoading() && !error()),
  })),
  withMethods((store) => {
    const find = (flag: EligibilityFlag) => store.eligibilityFlags()?.find(({ feature }) => feature === flag);
    const isEligibleFor = (flag: EligibilityFlag): boolean => !!find(flag);
    return {
      isEligibleFor,
      isEligibleForAny: (flags: readonly EligibilityFlag[]): boolean => flags.some(isEligibleFor),
      getEligibilityAction: (flag: EligibilityFlag): EligibilityFlagAction | undefined => find(flag)?.action,
      hasEligibilityFeatures: (): boolean => !!store.eligibilityFlags()?.length,
      setData: (change: Partial<State>): void => patchState(store, change),
      reset: (): void => patchState(store, initial),
    };
  }),
  withMethods(
    (store, api = inject(EligibilityApiService), logger = inject(Logger), whileSameClient = injectWhileSameClient()) => ({
      loadEligibilityFlags: rxMethod<Circumstances>(
        pipe(
          filter((circumstances) => Object.values(circumstances).every(Boolean)),
          switchMap(({ brandName, country }) =>
            defer(() => {
              patchState(store, { isLoading: true, error: undefined });
              return api.fetchEligibilityFlags(brandName ?? '', country ?? '');
            }).pipe(
              // Nothing is granted on the word of an answer that did not come.
              tap({ error: () => patchState(store, { eligibilityFlags: [] }) }),
              exponentialRetry(),
              whileSameClient(),
              tap((eligibilityFlags) => patchState(store, { eligibilityFlags, isLoading: false })),
              catchError((error) => {
                logger.error('[CORE] Failed to load eligibility flags', error);
                patchState(store, { eligibilityFlags: [], isLoading: false, error });
                return EMPTY;
              }),
            ),
          ),
        ),
      ),
    }),
  ),
  withHooks({
    onInit({ loadEligibilityFlags }, user = inject(UserStore)) {
      loadEligibilityFlags(
        computed(() => ({
          brandName: user.brandName(),
          tradingAccountId: user.tradingAccountId(),
          country: user.country(),
          preferredLanguage: user.preferredLanguage(),
        })),
      );
    },
  }),
);
