import { Component, inject } from '@angular/core';
import { DynamicFormScreenTemplate, type FormScreen } from '@wv/account-forms';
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
    // A failure is logged where it arises, and the next refresh brings the figures.
    saved: () => void this.user.refreshFinancialData().subscribe({ error: () => undefined }),
    success: 'demo_set_balance_yourBalanceHas',
  };
}
