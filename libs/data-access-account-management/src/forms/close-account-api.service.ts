import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { injectCarryOut, isNotFound } from '@wv/core/data-access';
import { UserStore } from '@wv/domains/shared/user';
import type { FormAnswers } from '@wv/dynamic-forms';
import { defer } from 'rxjs';
import { AccountType } from '../switcher/account-type';
import { injectReadAccounts } from '../switcher/read-accounts';
import { FormApiService } from './form-api.service';

const { users } = API;
const paths = {
  [AccountType.Real]: { form: users.closeRealAccountForm, submission: users.closeRealAccount },
  [AccountType.Demo]: { form: users.closeDemoAccountForm, submission: users.closeDemoAccount },
};

/** The end of a trading account. */
@Service()
export class CloseAccountApiService extends FormApiService {
  private readonly user = inject(UserStore);
  private readonly carryOut = injectCarryOut();
  private readonly readAccounts = injectReadAccounts();

  getCloseAccountFormData(type: AccountType) {
    return this.read(paths[type].form, '[ACM] error in getCloseAccountFormData:');
  }

  /** A failure is certain: after a lost answer we asked the gateway, and the account is still there. */
  closeAccount(answers: FormAnswers, type: AccountType, account: number) {
    const request = this.request(paths[type].submission, answers, { account, tag: '[ACM] error in closeAccount:' });
    const closing = defer(async () => {
      const result = await this.carryOut(request, this.readAccounts);
      if (result.end === 'done' || result.end === 'left') return;
      // Some browsers send a request again whose answer was lost. The second one finds no account.
      if (isNotFound(result.error)) await this.readAccounts();
      if (this.user.accountIds().includes(account)) throw result.error;
    });
    return this.trackSubmitting(closing);
  }
}
