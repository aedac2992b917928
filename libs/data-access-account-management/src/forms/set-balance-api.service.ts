import { Service } from '@angular/core';
import { API } from '@wv/core/config';
import type { FormAnswers } from '@wv/dynamic-forms';
import { FormApiService } from './form-api.service';

/** The practice money of a demo account. */
@Service({ autoProvided: false })
export class SetBalanceApiService extends FormApiService {
  getSetBalanceForm() {
    return this.read(API.users.setBalanceForm, '[ACM] error in getSetBalanceForm:');
  }

  submitSetBalanceForm(answers: FormAnswers, account: number) {
    return this.write(API.users.submitSetBalanceForm, answers, '[ACM] error in submitSetBalanceForm:', { account });
  }
}
