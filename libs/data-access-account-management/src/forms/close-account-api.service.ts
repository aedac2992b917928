import { Service } from '@angular/core';
import { API } from '@wv/core/config';
import type { FormAnswers } from '@wv/dynamic-forms';
import { AccountType } from '../switcher/account-type';
import { FormApiService, ofAccount } from './form-api.service';

const { users } = API;
const paths = {
  [AccountType.Real]: { form: users.closeRealAccountForm, submission: users.closeRealAccount },
  [AccountType.Demo]: { form: users.closeDemoAccountForm, submission: users.closeDemoAccount },
};

/** The end of a trading account. */
@Service()
export class CloseAccountApiService extends FormApiService {
  getCloseAccountFormData(type: AccountType) {
    return this.read(paths[type].form, '[ACM] error in getCloseAccountFormData:');
  }

  closeAccount(answers: FormAnswers, type: AccountType, account: number) {
    const headers = ofAccount(account);
    return this.write(paths[type].submission, answers, '[ACM] error in closeAccount:', { headers });
  }
}
