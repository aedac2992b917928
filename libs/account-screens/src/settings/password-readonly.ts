import { Component } from '@angular/core';
import { DynamicFormScreenTemplate, ForgottenPasswordLinkComponent, type FormScreen } from '@wv/account-forms';
import { FormType } from '@wv/dynamic-forms';
import { injectAccountForm } from './opened-account';

/** Sets the password that shows the account to others without letting them trade. */
@Component({
  selector: 'app-password-readonly',
  imports: [DynamicFormScreenTemplate, ForgottenPasswordLinkComponent],
  template: `
    <app-dynamic-form-screen [screen]="screen">
      <app-forgotten-password-link />
    </app-dynamic-form-screen>
  `,
})
export class PasswordReadonlyComponent {
  protected readonly screen: FormScreen = {
    ...injectAccountForm('readonlyPassword'),
    title: 'set_read_only_pass_setReadOnly',
    formType: FormType.SetReadonlyPassword,
    skeleton: 'medium',
    success: 'set_read_only_pass_youReadOnlyPassword',
    failure: 'set_read_only_pass_thereWasAproblem',
  };
}
