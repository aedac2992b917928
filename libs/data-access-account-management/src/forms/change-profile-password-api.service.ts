import { Service } from '@angular/core';
import { API } from '@wv/core/config';
import type { FormAnswers } from '@wv/dynamic-forms';
import { injectAuthService } from '@wv/tokens/auth';
import { FormApiService } from './form-api.service';

/** The password that the client logs in with. */
@Service({ autoProvided: false })
export class ChangeProfilePasswordApiService extends FormApiService {
  private readonly accessToken = injectAuthService().accessToken;

  getChangeProfilePasswordForm() {
    return this.read(API.users.changeProfilePasswordForm, '[ACM] error in getProfileChangePasswordForm:');
  }

  submitChangeProfilePasswordFormData(answers: FormAnswers) {
    const tag = '[ACM] error in submitChangeProfilePasswordFormData: ';
    const headers = { 'vz-access-token': this.accessToken() ?? '' };
    return this.write(API.users.submitChangeProfilePasswordForm, answers, tag, { headers });
  }
}
