import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import type { FormAnswers } from '@wv/dynamic-forms';
import { FormApiService } from '../forms/form-api.service';
import { AccountOpeningService } from './account-opening.service';

/** The form of a new account with real money. */
@Service({ autoProvided: false })
export class RealAccountApiService extends FormApiService {
  private readonly accounts = inject(AccountOpeningService);

  getRealAccountForm() {
    return this.read(API.registration.realAccountForm, '[ACM] error in getRealAccountForm:');
  }

  submitRealAccountForm(answers: FormAnswers) {
    const tag = '[ACM] error in submitRealAccountForm:';
    return this.trackSubmitting(this.accounts.open(API.registration.submitRealAccountForm, answers, tag));
  }
}
