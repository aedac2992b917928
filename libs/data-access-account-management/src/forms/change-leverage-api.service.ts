import { Service } from '@angular/core';
import { API } from '@wv/core/config';
import type { FormAnswers } from '@wv/dynamic-forms';
import { FormApiService } from './form-api.service';

/** The leverage of a trading account. */
@Service({ autoProvided: false })
export class ChangeLeverageApiService extends FormApiService {
  getChangeLeverageFormData() {
    return this.read(API.users.changeLeverageForm, '[ACM] error in getChangeLeverageFormData:');
  }

  submitChangeLeverageForm(answers: FormAnswers, account: number) {
    return this.write(API.users.submitChangeLeverageForm, answers, '[ACM] error in submitChangeLeverageForm:', { account });
  }
}
