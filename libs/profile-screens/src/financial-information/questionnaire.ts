import { inject } from '@angular/core';
import { FinancialInformationApiService } from '@members-area/data-access-account-management';
import type { FormScreen } from '@wv/account-forms';
import { RiskBasedStatus } from '@wv/domains/shared/config';
import type { ExtendedProfile } from '@wv/domains/shared/user';
import { FormType } from '@wv/dynamic-forms';

const ANSWERED: readonly (RiskBasedStatus | undefined)[] = [RiskBasedStatus.Completed, RiskBasedStatus.NotApplicable];

export const isAnswered = (profile: ExtendedProfile | null): boolean => ANSWERED.includes(profile?.riskBasedStatus);

/** What all screens of the questionnaire have in common. */
export function injectQuestionnaire(): FormScreen {
  const api = inject(FinancialInformationApiService);
  return {
    title: 'profileNav_settings_personalIfo_financInfo',
    formType: FormType.RBA,
    skeleton: 'large',
    isRecord: true,
    api,
    load: () => api.getFinancialInformationForm(),
    submit: (answers) => api.submitFinancialInformationForm(answers),
    success: 'financialinfo_saved',
    failure: 'financialinfo_somethingWentWrong',
  };
}
