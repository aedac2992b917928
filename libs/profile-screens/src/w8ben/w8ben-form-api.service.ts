import { Service } from '@angular/core';
import { FormApiService } from '@members-area/data-access-account-management';
import { API } from '@wv/core/config';
import type { FormAnswers } from '@wv/dynamic-forms';

/** The form with which the client tells the US tax office that they are not from there. */
@Service({ autoProvided: false })
export class W8benFormApiService extends FormApiService {
  loadW8benForm() {
    return this.read(API.users.getW8benForm, '[ACM][W8BEN] Error on fetching w8ben form');
  }

  submitW8benForm(answers: FormAnswers) {
    return this.write(API.users.setW8ben, answers, '[ACM][W8BEN] Error on submitting w8ben form');
  }
}
