import { InjectionToken, type Signal, inject } from '@angular/core';

/** What lower libraries may know of the signed-in client; null until the profile has loaded. */
export interface UserStore {
  readonly profileId: Signal<number | null>;
  readonly tradingAccountId: Signal<number | null>;
  readonly brandName: Signal<string | null>;
  /** The country's code. */
  readonly country: Signal<string | null>;
  /** Null until the account's financials have loaded. */
  readonly serverTimeZone: Signal<string | null>;
}

export const USER_STORE_TOKEN = new InjectionToken<UserStore>('UserStoreToken');

export const injectUserStore = (): UserStore => inject(USER_STORE_TOKEN);
