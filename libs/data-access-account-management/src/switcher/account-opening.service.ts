import { Service, inject } from '@angular/core';
import { AuthStore } from '@members-area/auth';
import { Commands, Gateway, Logger, getVzReferenceId, injectCarryOut } from '@wv/core/data-access';
import { ExtendedProfileStore, UserStore } from '@wv/domains/shared/user';
import type { FormAnswers } from '@wv/dynamic-forms';
import { type Observable, defer } from 'rxjs';
import { CreateAccountResponseSchema, type NewAccount } from '../create-account-response';
import { injectReadAccounts } from './read-accounts';

/** Opens trading accounts, one at a time, and sees each one through even if the client leaves the form. */
@Service()
export class AccountOpeningService {
  private readonly gateway = inject(Gateway);
  private readonly auth = inject(AuthStore);
  private readonly user = inject(UserStore);
  private readonly profile = inject(ExtendedProfileStore);
  private readonly commands = inject(Commands);
  private readonly logger = inject(Logger);
  private readonly carryOut = injectCarryOut();
  private readonly readAccounts = injectReadAccounts();

  /**
   * Resolves once the account exists, with its record unless the answer was lost. A failure is certain: after a lost answer we
   * asked, and there is no new account.
   */
  open(path: string, body: FormAnswers, tag: string, headers?: Record<string, string>): Observable<NewAccount | undefined> {
    const send = () => this.send(path, body, tag, headers);
    return defer(() => this.commands.run('new account', JSON.stringify([path, body]), send));
  }

  private async send(
    path: string,
    body: FormAnswers,
    tag: string,
    headers?: Record<string, string>,
  ): Promise<NewAccount | undefined> {
    const known = this.user.accountIds();
    // Browsers repeat a request by themselves when the connection drops: this lets the gateway recognise it.
    const call = { tag, reference: getVzReferenceId(), body, headers };
    const result = await this.carryOut(this.gateway.post(path, CreateAccountResponseSchema, call), this.readAccounts);
    if (result.end === 'left') return undefined;
    if (result.end === 'done') await this.adopt(result.answer.data);
    else if (result.end === 'unknown' && this.user.accountIds().some((id) => !known.includes(id))) await this.auth.updateTokens();
    else throw result.error;
    this.user.notifyAccountCreated();
    this.profile.reload();
    return result.end === 'done' ? result.answer.data : undefined;
  }

  /** Only the new tokens give a right to the new account. */
  private async adopt(session: Parameters<AuthStore['authenticate']>[0]): Promise<void> {
    try {
      await this.auth.authenticate(session);
    } catch (error) {
      this.logger.error('[ACM] The session with the new account could not be stored', error);
    }
  }
}
