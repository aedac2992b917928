import { Service, inject } from '@angular/core';
import { AccountOpeningService, type NewAccount } from '@members-area/data-access-account-management';
import { SettingsStore } from '@wv/domains/shared/data-access';
import { mapCookiesToInvestorHeaders } from '@wv/domains/shared/analytics';
import { type FormAnswers, type FormDescription, formDescriptionSchema } from '@wv/dynamic-forms';
import { BaseApiService } from '@wv/social-trading/core/gateway';
import { StUserService } from '@wv/social-trading/core/users';
import { type Observable, map } from 'rxjs';
import { InvestorAccountFormConfig } from './investor-account-form-config';

/** Opens the account whose positions follow the copied strategies. */
@Service()
export class InvestorAccountService extends BaseApiService {
  protected override readonly serviceBasePath = this.apiConfigFlat.userBase;
  private readonly accounts = inject(AccountOpeningService);
  private readonly settings = inject(SettingsStore);
  private readonly user = inject(StUserService);

  getCreateInvestorForm(headers?: Record<string, string>): Observable<FormDescription> {
    const { createInvestorAccountFields } = this.apiConfigFlat;
    return this.get(null, null, createInvestorAccountFields, headers).pipe(this.answerAs(formDescriptionSchema));
  }

  createFormConfig(description: FormDescription): InvestorAccountFormConfig {
    return InvestorAccountFormConfig.create(description);
  }

  /** Without `data` the answer was lost, but the account is there, and the session knows of it. */
  registerInvestorAccountViaRegApi(answers: FormAnswers): Observable<{ data: NewAccount | undefined }> {
    const deviceKey = this.settings.deviceKey();
    const headers = {
      ...this.user.phoneHeaders(),
      ...this.getAffHeaders(),
      ...(deviceKey && { 'vz-device-key': deviceKey }),
    };
    const tag = '[SOCIAL TRADING] opening an investor account';
    return this.accounts
      .open(`${this.baseUrl}/${this.apiConfigFlat.createInvestorAccount}`, answers, tag, headers)
      .pipe(map((data) => ({ data })));
  }

  getAffHeaders(): Record<string, string> {
    return mapCookiesToInvestorHeaders();
  }
}
