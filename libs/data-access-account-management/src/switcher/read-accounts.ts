import { inject } from '@angular/core';
import { tabVisible } from '@wv/core/util';
import { UserStore } from '@wv/domains/shared/user';
import { injectWhileSameClient } from '@wv/tokens/auth';
import { first, lastValueFrom, merge, retry, timer } from 'rxjs';

/** Before the accounts are read again after a failure, in ms; the client's return to the page ends it at once. */
const PAUSE = 5_000;

/** Returns a function that reads the client's accounts, however long that takes: after a lost answer, they show what was done. */
export function injectReadAccounts(): () => Promise<unknown> {
  const user = inject(UserStore);
  const whileSameClient = injectWhileSameClient();
  return () => {
    const accounts = user.loadData().pipe(retry({ delay: () => merge(timer(PAUSE), tabVisible()).pipe(first()) }));
    return lastValueFrom(accounts.pipe(whileSameClient()), { defaultValue: undefined });
  };
}
