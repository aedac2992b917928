import { Component, inject } from '@angular/core';
import { IonNav } from '@ionic/angular/ion-nav';
import { injectForm } from '@members-area/data-access-account-management';
import { DynamicFormScreenTemplate, type FormScreen } from '@wv/account-forms';
import { RBACheckService } from '@wv/domains/shared/data-access';
import { UserStore } from '@wv/domains/shared/user';
import { type FormAnswers, FormType } from '@wv/dynamic-forms';
import { AccountManagementPath } from '../account-management-path';
import { injectAfterRiskCheck } from '../risk-check';
import { injectOpenedAccount } from './opened-account';

/** "200:1" is a leverage of 200. */
const readLeverage = ({ account_leverage: text }: FormAnswers): number => parseFloat(String(text ?? ''));

/** Changes how much a client can trade for their money. Anyone who still owes us the risk questionnaire answers it first. */
@Component({
  selector: 'app-change-leverage',
  imports: [DynamicFormScreenTemplate],
  template: '<app-dynamic-form-screen [screen]="screen" />',
})
export class ChangeLeverageComponent {
  private readonly api = injectForm('leverage');
  private readonly account = injectOpenedAccount();
  private readonly user = inject(UserStore);
  private readonly afterRiskCheck = injectAfterRiskCheck();
  private readonly riskCheck = inject(RBACheckService);
  private readonly nav = inject(IonNav);

  protected readonly screen: FormScreen = {
    title: 'change_leverage',
    formType: FormType.ChangeLeverage,
    skeleton: 'small',
    shouldBeChanged: true,
    api: this.api,
    load: () => this.afterRiskCheck(AccountManagementPath.ChangeLeverage, () => this.api.load(this.account)),
    submit: (answers) => this.api.submit(answers, this.account),
    saved: (answers) => {
      const leverage = readLeverage(answers);
      if (leverage && this.user.tradingAccountId() === this.account) this.user.setLeverage(leverage);
      this.riskCheck.resetOrigin();
    },
    success: 'change_leverage_accountHasChanged',
    successParameters: (answers) => ({
      0: this.account,
      1: `1:${readLeverage(answers) || this.user.currentAccount()?.leverage}`,
    }),
    leave: async () => {
      const { AccountSwitcherComponent } = await import('../switcher/account-switcher');
      await this.nav.setRoot(AccountSwitcherComponent, {}, { animated: true });
    },
    failure: 'demo_set_balance_somethingWentWrongAlong',
    unclear: 'account_settings_unclear',
  };
}
