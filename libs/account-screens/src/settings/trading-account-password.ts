import { Component } from '@angular/core';
import { injectForm } from '@members-area/data-access-account-management';
import { DynamicFormScreenTemplate, type FormScreen } from '@wv/account-forms';
import { FormType } from '@wv/dynamic-forms';
import { injectOpenedAccount } from './opened-account';

/** Changes the password that the account is traded with. */
@Component({
  selector: 'app-trading-account-password',
  imports: [DynamicFormScreenTemplate],
  template: '<app-dynamic-form-screen [screen]="screen" />',
})
export class TradingAccountPasswordComponent {
  private readonly api = injectForm('tradingPassword');
  private readonly account = injectOpenedAccount();

  protected readonly screen: FormScreen = {
    title: 'change_trading_acc_password_changeTradingAccount',
    formType: FormType.ChangeTradingAccountPassword,
    skeleton: 'medium',
    api: this.api,
    load: () => this.api.load(this.account),
    submit: (answers) => this.api.submit(answers, this.account),
    success: 'change_trading_acc_password_yourTradingAccount',
    failure: 'demo_set_balance_somethingWentWrongAlong',
    unclear: 'account_settings_unclear',
  };
}
