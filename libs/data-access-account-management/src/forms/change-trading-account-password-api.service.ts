import { Service } from '@angular/core';
import { API } from '@wv/core/config';
import type { FormAnswers } from '@wv/dynamic-forms';
import { FormApiService } from './form-api.service';

/** The password that a trading account is traded with. */
@Service({ autoProvided: false })
export class ChangeTradingAccountPasswordApiService extends FormApiService {
  getChangePasswordForm() {
    return this.read(API.users.changePasswordForm, '[ACM] error in getChangePasswordForm:');
  }

  submitChangePasswordFormData(answers: FormAnswers, account: number) {
    return this.write(API.users.submitChangePassword, answers, '[ACM] error in submitChangePasswordFormData: ', { account });
  }
}
