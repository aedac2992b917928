import { Component } from '@angular/core';
import { injectForm } from '@members-area/data-access-account-management';
import { DynamicFormScreenTemplate, type FormScreen } from '@wv/account-forms';
import { FormType } from '@wv/dynamic-forms';
import { injectOpenedAccount } from './opened-account';

/** Sets the password that shows the account to others without letting them trade. */
@Component({
  selector: 'app-password-readonly',
  imports: [DynamicFormScreenTemplate],
  template: '<app-dynamic-form-screen [screen]="screen" />',
})
export class PasswordReadonlyComponent {
  private readonly api = injectForm('readonlyPassword');
  private readonly account = injectOpenedAccount();

  protected readonly screen: FormScreen = {
    title: 'set_read_only_pass_setReadOnly',
    formType: FormType.SetReadonlyPassword,
    skeleton: 'medium',
    api: this.api,
    load: () => this.api.load(this.account),
    submit: (answers) => this.api.submit(answers, this.account),
    success: 'set_read_only_pass_youReadOnlyPassword',
    failure: 'set_read_only_pass_thereWasAproblem',
    unclear: 'account_settings_unclear',
  };
}
