import { inject } from '@angular/core';
import { retryUntilAnswered } from '@wv/core/data-access';
import { UserStore } from '@wv/domains/shared/user';
import { injectWhileSameClient } from '@wv/tokens/auth';
import { lastValueFrom } from 'rxjs';

/** Returns a function that reads the client's accounts, however long that takes: after a lost answer, they show what was done. */
export function injectReadAccounts(): () => Promise<unknown> {
  const user = inject(UserStore);
  const whileSameClient = injectWhileSameClient();
  return () => {
    const accounts = user.reloadStream().pipe(retryUntilAnswered());
    return lastValueFrom(accounts.pipe(whileSameClient()), { defaultValue: undefined });
  };
}
