import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { ExtendedProfileStore } from '@wv/domains/shared/user';
import type { FormAnswers } from '@wv/dynamic-forms';
import { tap } from 'rxjs';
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
    // Else the old profile would send the client to the same questions again.
    const reload = this.profiles.reloadStream().pipe(tap({ error: this.profiles.noteRiskFormAnswered }));
    return this.write(API.users.financialInformationSubmit, answers, tag, { reload });
  }
}
