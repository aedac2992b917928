import { inject } from '@angular/core';
import { FinancialInformationApiService } from '@members-area/data-access-account-management';
import type { FormScreen } from '@wv/account-forms';
import { RiskBasedStatus } from '@wv/domains/shared/config';
import { ExtendedProfileStore } from '@wv/domains/shared/user';
import { FormType } from '@wv/dynamic-forms';

const ANSWERED: readonly (RiskBasedStatus | undefined)[] = [RiskBasedStatus.Completed, RiskBasedStatus.NotApplicable];

/** What both screens of the questionnaire have in common. Who has answered it before, or need not, sees what is known. */
export function injectQuestionnaire(): FormScreen {
  const api = inject(FinancialInformationApiService);
  const isAnswered = ANSWERED.includes(inject(ExtendedProfileStore).profile()?.riskBasedStatus);
  return {
    formType: isAnswered ? FormType.RBACompleted : FormType.RBA,
    skeleton: 'large',
    api,
    load: () => (isAnswered ? api.getFinancialInformationCompleted() : api.getFinancialInformationForm()),
    submit: (answers) => api.submitFinancialInformationForm(answers),
    success: 'financialinfo_saved',
    failure: 'financialinfo_somethingWentWrong',
  };
}
