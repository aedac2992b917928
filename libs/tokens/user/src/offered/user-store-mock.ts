import { type Provider, signal } from '@angular/core';
import { USER_STORE_TOKEN, type UserStore } from '../user-store';

/** A user record for tests: nothing loaded yet, except for what you pass in. */
export const provideUserStoreMock = (user: Partial<UserStore> = {}): Provider => ({
  provide: USER_STORE_TOKEN,
  useValue: {
    profileId: signal(null),
    tradingAccountId: signal(null),
    brandName: signal(null),
    country: signal(null),
    serverTimeZone: signal(null),
    ...user,
  } satisfies UserStore,
});
