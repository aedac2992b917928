import { Component, inject } from '@angular/core';
import { IonNav } from '@ionic/angular/ion-nav';
import { TranslocoPipe } from '@jsverse/transloco';
import { DynamicFormScreenTemplate, type FormScreen } from '@wv/account-forms';
import { PANEL_PATHS } from '@wv/core/config';
import { ButtonComponent } from '@wv/design-system/button';
import { EmptyStateComponent } from '@wv/design-system/empty-state';
import { RBACheckService } from '@wv/domains/shared/data-access';
import { PANEL_PARTS, PanelPageDirective } from '@wv/domains/shared/ui-features/sidebar';
import { UserStore } from '@wv/domains/shared/user';
import { type FormAnswers, FormType } from '@wv/dynamic-forms';
import { AccountManagementPath } from '../account-management-path';
import { injectAfterRiskCheck } from '../risk-check';
import { injectAccountForm, injectOpenedAccount } from './opened-account';

/** "200:1" is a leverage of 200. */
const readLeverage = ({ account_leverage: text }: FormAnswers): number => parseFloat(String(text ?? ''));

/** Changes how much a client can trade for their money. Anyone who still owes us the risk questionnaire answers it first. */
@Component({
  selector: 'app-change-leverage',
  imports: [...PANEL_PARTS, ButtonComponent, DynamicFormScreenTemplate, EmptyStateComponent, PanelPageDirective, TranslocoPipe],
  template: `
    @if (account) {
      <app-dynamic-form-screen [screen]="screen" />
    } @else {
      <ion-header><wv-sidebar-header [title]="'change_leverage' | transloco" /></ion-header>
      <ion-content>
        <wv-ion-empty-state [message]="'change_leverage_needsAccount' | transloco">
          <button wvIonButton type="button" size="40" buttonHierarchy="border" [wvPanelPage]="newAccount">
            {{ 'view_account_info_newAccount' | transloco }}
          </button>
        </wv-ion-empty-state>
      </ion-content>
    }
  `,
})
export class ChangeLeverageComponent {
  /** None for clients who follow a link before they have any. */
  protected readonly account = injectOpenedAccount();
  protected readonly newAccount = PANEL_PATHS.createDemoAccount;
  private readonly user = inject(UserStore);
  private readonly afterRiskCheck = injectAfterRiskCheck();
  private readonly riskCheck = inject(RBACheckService);
  private readonly nav = inject(IonNav);
  private readonly form = injectAccountForm('leverage');

  protected readonly screen: FormScreen = {
    ...this.form,
    title: 'change_leverage',
    formType: FormType.ChangeLeverage,
    skeleton: 'small',
    shouldBeChanged: true,
    load: () => this.afterRiskCheck(AccountManagementPath.ChangeLeverage, this.form.load),
    saved: (answers) => {
      const leverage = readLeverage(answers);
      if (leverage) this.user.setLeverage(leverage, this.account);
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
  };
}
