import { Service } from '@angular/core';
import { API } from '@wv/core/config';
import type { FormAnswers } from '@wv/dynamic-forms';
import { FormApiService } from './form-api.service';

/** The password that shows a trading account without trading on it. */
@Service({ autoProvided: false })
export class PasswordReadonlyService extends FormApiService {
  getPasswordReadonlyForm() {
    return this.read(API.users.passwordReadonlyForm, '[ACM] error in getPasswordReadonlyForm:');
  }

  savePasswordReadonly(answers: FormAnswers, account: number) {
    return this.write(API.users.passwordReadonlyFormSubmit, answers, '[ACM] error in savePasswordReadonly: ', { account });
  }
}
