import { Service } from '@angular/core';
import { API } from '@wv/core/config';
import type { FormAnswers } from '@wv/dynamic-forms';
import { FormApiService } from './form-api.service';

/** The client's wish to trade without swaps. */
@Service({ autoProvided: false })
export class IslamicAccountApiService extends FormApiService {
  getIslamicAccountWebForm() {
    return this.read(API.users.islamicAccountForm, '[ACM] error in getIslamicAccountWebForm:');
  }

  updateIslamicAccount(answers: FormAnswers) {
    const tag = '[ACM] error in updateIslamicAccount:';
    return this.write(API.users.submitIslamicAccountUpdate, answers, tag, { method: 'post' });
  }
}
