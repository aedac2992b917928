import { Component } from '@angular/core';
import { DynamicFormScreenTemplate, type FormScreen } from '@wv/account-forms';
import { FormType } from '@wv/dynamic-forms';
import { injectAccountForm } from './opened-account';

/** Changes the password that the account is traded with. */
@Component({
  selector: 'app-trading-account-password',
  imports: [DynamicFormScreenTemplate],
  template: '<app-dynamic-form-screen [screen]="screen" />',
})
export class TradingAccountPasswordComponent {
  protected readonly screen: FormScreen = {
    ...injectAccountForm('tradingPassword'),
    title: 'change_trading_acc_password_changeTradingAccount',
    formType: FormType.ChangeTradingAccountPassword,
    skeleton: 'medium',
    success: 'change_trading_acc_password_yourTradingAccount',
  };
}
