import type { Provider } from '@angular/core';
import { patchState, signalStore, withMethods } from '@ngrx/signals';
import { withResetOnLogout } from '@wv/domains/shared/data-access';
import { USER_STORE_TOKEN } from '@wv/tokens/user';
import { type UserState, changeAccount, initialUserState } from './user-state';
import type { ClientValidationState } from './validation-schemas';
import { withActiveAccount } from './with-active-account';
import { withFinancials } from './with-financials';
import { withProfile } from './with-profile';
import { withUserValues } from './with-user-values';

/** The signed-in client: profile, trading accounts with their figures, verification and the active account. */
export const UserStore = signalStore(
  { providedIn: 'root', protectedState: false },
  withProfile(),
  withUserValues(),
  withActiveAccount(),
  withFinancials(),
  withMethods((store) => ({
    setLeverage(leverage: number): void {
      patchState(store, (state) => changeAccount(state, state.tradingAccountId, (account) => ({ ...account, leverage })));
    },
    setTradingAccountName(name: string): void {
      patchState(store, (state) => changeAccount(state, state.tradingAccountId, (account) => ({ ...account, name })));
    },
    setUserData: (change: Partial<UserState>): void => patchState(store, change),
    setClientValidationState: (validationState: ClientValidationState): void => patchState(store, { validationState }),
    setLoading({ isLoading, isLoaded }: { isLoading?: boolean | null; isLoaded?: boolean | null }): void {
      patchState(store, { ...(isLoading != null && { isLoading }), ...(isLoaded != null && { isLoaded }) });
    },
    reset(): void {
      patchState(store, initialUserState, { isLoading: false, isLoaded: false });
      store._forgetActiveAccount();
    },
  })),
  withResetOnLogout(),
);
export type UserStore = InstanceType<typeof UserStore>;

/** Lets lower libraries read the client's record. */
export const provideUserStore = (): Provider => ({ provide: USER_STORE_TOKEN, useExisting: UserStore });
