import { Service } from '@angular/core';
import { API } from '@wv/core/config';
import type { FormAnswers } from '@wv/dynamic-forms';
import { FormApiService } from './form-api.service';

/** The nationalities of the client. */
@Service({ autoProvided: false })
export class MifidApiService extends FormApiService {
  getMifidForm() {
    return this.read(API.users.mifidForm, '[ACM] error in getMifidForm:');
  }

  saveMifidFormData(answers: FormAnswers) {
    return this.write(API.users.mifidFormSubmit, answers, '[ACM] error in saveMifidFormData:');
  }
}
