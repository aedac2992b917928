import { Component } from '@angular/core';
import { DynamicFormScreenTemplate, ForgottenPasswordLinkComponent, type FormScreen } from '@wv/account-forms';
import { FormType } from '@wv/dynamic-forms';
import { injectAccountForm } from './opened-account';

/** Changes the password that the account is traded with. */
@Component({
  selector: 'app-trading-account-password',
  imports: [DynamicFormScreenTemplate, ForgottenPasswordLinkComponent],
  template: `
    <app-dynamic-form-screen [screen]="screen">
      <app-forgotten-password-link />
    </app-dynamic-form-screen>
  `,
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
