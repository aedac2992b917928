import { Component, inject } from '@angular/core';
import { DynamicFormScreenTemplate, type FormScreen } from '@wv/account-forms';
import { ignoreFailure } from '@wv/core/util';
import { UserStore } from '@wv/domains/shared/user';
import { FormType } from '@wv/dynamic-forms';
import { injectAccountForm } from './opened-account';

/** Gives a demo account another amount of practice money. */
@Component({
  selector: 'app-set-balance',
  imports: [DynamicFormScreenTemplate],
  template: '<app-dynamic-form-screen [screen]="screen" />',
})
export class SetBalanceComponent {
  private readonly user = inject(UserStore);

  protected readonly screen: FormScreen = {
    ...injectAccountForm('demoBalance'),
    title: 'view_account_info_setBalance',
    formType: FormType.SetBalance,
    currency: this.user.currentAccount()?.currency,
    skeleton: 'small',
    // After a failure, the next refresh brings the figures.
    saved: () => void this.user.refreshFinancialData().pipe(ignoreFailure()).subscribe(),
    success: 'demo_set_balance_yourBalanceHas',
  };
}
