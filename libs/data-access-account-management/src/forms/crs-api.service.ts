import { Service } from '@angular/core';
import { API } from '@wv/core/config';
import type { FormAnswers } from '@wv/dynamic-forms';
import { FormApiService } from './form-api.service';

/** Where the client pays taxes. */
@Service({ autoProvided: false })
export class CrsApiService extends FormApiService {
  getCrsFormData() {
    return this.read(API.users.crsForm, '[ACM] error in getCrsFormData:');
  }

  saveCrsFormData(answers: FormAnswers) {
    return this.write(API.users.crsSubmit, answers, '[ACM] error in saveCrsFormData:');
  }
}
