import { Service } from '@angular/core';
import { API } from '@wv/core/config';
import { ignoreFailure } from '@wv/core/util';
import type { FormAnswers } from '@wv/dynamic-forms';
import type { Observable } from 'rxjs';
import * as z from 'zod/mini';
import { FormApiService } from './form-api.service';

/** What a client has yet to tell before they can trade with real money. */
@Service()
export class ProfileCompleteFormApiService extends FormApiService {
  getProfileCompleteForm() {
    return this.read(API.users.getProfileCompleteForm);
  }

  submitProfileCompleteForm(answers: FormAnswers) {
    return this.write(API.users.submitProfileCompleteForm, answers);
  }

  /** Keeps the answers while the client still writes. It never fails towards the form. */
  storeProfileCompleteForm(answers: FormAnswers): Observable<unknown> {
    const options = { changes: answers, tag: '[ONBOARDING] error in storeProfileCompleteForm:' };
    return this.gateway.put(API.users.profileCompleteTemporarySave, z.unknown(), options).pipe(ignoreFailure());
  }
}
