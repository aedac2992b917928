import { Component, inject } from '@angular/core';
import { ErrorType, injectForm } from '@members-area/data-access-account-management';
import { DynamicFormScreenTemplate, type FormScreen } from '@wv/account-forms';
import { refusalTypeOf } from '@wv/domains/shared/data-access';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { FormType } from '@wv/dynamic-forms';

/** Why the gateway takes no tax information, by its type of refusal. */
const REFUSALS = new Map<string, string>([
  [ErrorType.CRSDoesNotAllowUpdate, 'crs_tax_info_notNow'],
  [ErrorType.ContainsNoRealAccount, 'crs_tax_info_noRealAccount'],
  [ErrorType.ProfileNotCompleted, 'crs_tax_info_profileNotCompleted'],
  [ErrorType.ProfileIsNotCompleted, 'crs_tax_info_profileNotCompleted'],
]);

/** Where the client pays taxes. */
@Component({
  selector: 'app-tax-information',
  imports: [DynamicFormScreenTemplate],
  template: '<app-dynamic-form-screen [screen]="screen" />',
})
export class TaxInformationPage {
  private readonly api = injectForm('taxes');
  private readonly sidebar = inject(SidebarService);

  protected readonly screen: FormScreen = {
    title: 'profileNav_settings_personalIfo_tax',
    formType: FormType.CRS,
    skeleton: 'medium',
    isRecord: true,
    api: this.api,
    load: this.api.load,
    submit: this.api.submit,
    success: 'crs_tax_info_youHaveSuccessfully',
    failure: (error) => REFUSALS.get(refusalTypeOf(error)) ?? 'crs_tax_info_somethingWentWrong',
    giveUp: () => this.sidebar.close(),
  };
}
