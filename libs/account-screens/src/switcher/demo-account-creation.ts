import { Component, inject } from '@angular/core';
import { AccountType, DemoAccountApiService } from '@members-area/data-access-account-management';
import type { FormScreen } from '@wv/account-forms';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { FormType } from '@wv/dynamic-forms';
import { AccountManagementPath } from '../account-management-path';
import { injectAfterRiskCheck } from '../risk-check';
import { creationErrorMessageOf } from './creation-error-messages';
import { NewAccountFormComponent } from './new-account-form';

/** Opens an account with practice money. */
@Component({
  selector: 'app-demo-account-creation',
  imports: [NewAccountFormComponent],
  providers: [DemoAccountApiService],
  template: '<app-new-account-form type="Demo" [screen]="screen" />',
})
export class DemoAccountCreationComponent {
  private readonly api = inject(DemoAccountApiService);
  private readonly sidebar = inject(SidebarService);
  private readonly afterRiskCheck = injectAfterRiskCheck();

  protected readonly screen: FormScreen = {
    formType: FormType.CreateNewAccount,
    skeleton: 'large',
    api: this.api,
    load: () => this.afterRiskCheck(AccountManagementPath.CreateDemoAccount, () => this.api.getDemoAccountForm()),
    submit: (answers) => this.api.submitDemoAccountForm(answers),
    success: 'additional_accounts_demo_account_ready',
    leave: () => this.sidebar.close(),
    giveUp: () => this.sidebar.close(),
    failure: (error) => creationErrorMessageOf(AccountType.Demo, error),
  };
}
