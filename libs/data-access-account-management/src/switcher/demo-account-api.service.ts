import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import type { FormAnswers } from '@wv/dynamic-forms';
import { FormApiService } from '../forms/form-api.service';
import { AccountOpeningService } from './account-opening.service';

/** The form of a new account with practice money. */
@Service({ autoProvided: false })
export class DemoAccountApiService extends FormApiService {
  private readonly accounts = inject(AccountOpeningService);

  getDemoAccountForm() {
    return this.read(API.registration.demoAccountForm, '[ACM] error in getDemoAccountForm:');
  }

  submitDemoAccountForm(answers: FormAnswers) {
    const tag = '[ACM] error in submitDemoAccountForm:';
    return this.trackSubmitting(this.accounts.open(API.registration.submitDemoAccountForm, answers, tag));
  }
}
