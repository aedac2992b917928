import { Component, inject } from '@angular/core';
import { DynamicFormScreenTemplate, type FormScreen } from '@wv/account-forms';
import { UserStore } from '@wv/domains/shared/user';
import { FormType } from '@wv/dynamic-forms';
import { injectAccountForm, injectOpenedAccount } from './opened-account';

/** Gives the account another name. */
@Component({
  selector: 'app-rename-trading-account',
  imports: [DynamicFormScreenTemplate],
  template: '<app-dynamic-form-screen [screen]="screen" />',
})
export class RenameTradingAccountComponent {
  private readonly account = injectOpenedAccount();
  private readonly user = inject(UserStore);

  protected readonly screen: FormScreen = {
    ...injectAccountForm('rename'),
    title: 'manage_change_account_name',
    formType: FormType.RenameTradingAccount,
    skeleton: 'medium',
    shouldBeChanged: true,
    saved: ({ account_name: name }) => {
      this.user.setTradingAccountName(String(name), this.account);
    },
    success: 'manage_change_account_name_yourTradingAccountName',
    failure: 'manage_change_account_name_somethingWentWrong',
  };
}
