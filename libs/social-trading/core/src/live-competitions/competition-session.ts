import { Service, inject } from '@angular/core';
import { AuthStore } from '@members-area/auth';
import { retryUntilAnswered } from '@wv/core/data-access';
import { ignoreFailure } from '@wv/core/util';
import { UserStore } from '@wv/domains/shared/user';
import { CompetitionsStore } from '@wv/social-trading/core/competitions';
import { injectSocialGateway } from '@wv/social-trading/core/gateway';
import { injectWhileSameClient } from '@wv/tokens/auth';
import { concat, defer, ignoreElements, lastValueFrom, map } from 'rxjs';
import * as z from 'zod/mini';

/** Each competition has an account of its own, and only new tokens give access to it. */
@Service()
export class CompetitionSession {
  private readonly gateway = injectSocialGateway();
  private readonly auth = inject(AuthStore);
  private readonly user = inject(UserStore);
  private readonly competitions = inject(CompetitionsStore);
  private readonly whileSameClient = injectWhileSameClient();

  /**
   * After an entry, renews the session, then reads the list again. It keeps trying until that succeeds: otherwise clients couldn't
   * get into what they have paid for. Nobody has to wait for the money on the accounts, which is read afterwards.
   * @param tokens Those that came with the answer to the entry, if any.
   */
  async renew(tokens?: Parameters<AuthStore['authenticate']>[0]): Promise<void> {
    const renewTokens = defer(() => (tokens ? this.auth.authenticate(tokens) : this.auth.updateTokens())).pipe(
      map((isRenewed) => {
        if (isRenewed === false) throw new Error('The tokens could not be renewed');
      }),
      retryUntilAnswered(),
    );
    const readWhatIsNew = defer(() => {
      this.user.notifyAccountCreated();
      this.gateway.post('sessionExtendRefresh', z.unknown(), { body: {} }).pipe(ignoreFailure()).subscribe();
      return this.competitions.reloadStream();
    }).pipe(retryUntilAnswered());
    await lastValueFrom(concat(renewTokens, readWhatIsNew).pipe(this.whileSameClient(), ignoreElements()), {
      defaultValue: undefined,
    });
    this.user.refreshFinancialData().pipe(retryUntilAnswered(), this.whileSameClient()).subscribe();
  }
}
