import { Service } from '@angular/core';
import { API } from '@wv/core/config';
import type { FormAnswers } from '@wv/dynamic-forms';
import { FormApiService } from './form-api.service';

/** The name of a trading account. */
@Service({ autoProvided: false })
export class RenameTradingAccountApiService extends FormApiService {
  getRenameTradingAccountForm() {
    return this.read(API.users.renameTradingAccountForm, '[ACM] error in getRenameTradingAccountForm:');
  }

  renameTradingAccount(answers: FormAnswers, account: number) {
    return this.write(API.users.renameTradingAccountFormSubmit, answers, '[ACM] error in renameTradingAccount: ', { account });
  }
}
