import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { ExtendedProfileStore } from '@wv/domains/shared/user';
import type { FormAnswers } from '@wv/dynamic-forms';
import { FormApiService } from './form-api.service';

/** The client's means and experience: the questions, and the answers once they are complete. */
@Service({ autoProvided: false })
export class FinancialInformationApiService extends FormApiService {
  private readonly profiles = inject(ExtendedProfileStore);

  getFinancialInformationForm() {
    return this.read(API.users.financialInformationForm, '[ACM] error in getFinancialInformationForm:');
  }

  getFinancialInformationCompleted() {
    return this.read(API.registration.financialInformation, '[ACM] error in getFinancialInformationCompleted:');
  }

  /** The profile is read anew, since other screens ask it whether the questions are still owed. */
  submitFinancialInformationForm(answers: FormAnswers) {
    const tag = '[ACM] error in submitFinancialInformationForm:';
    return this.write(API.users.financialInformationSubmit, answers, tag, { reload: this.profiles.reloadStream() });
  }
}
