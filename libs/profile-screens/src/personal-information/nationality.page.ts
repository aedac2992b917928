import { Component, inject } from '@angular/core';
import { IonNav } from '@ionic/angular/ion-nav';
import { MifidApiService } from '@members-area/data-access-account-management';
import { DynamicFormScreenTemplate, type FormScreen } from '@wv/account-forms';
import { FormType } from '@wv/dynamic-forms';

/** The client's nationality, which the broker reports with each trade. */
@Component({
  selector: 'app-mifid',
  imports: [DynamicFormScreenTemplate],
  providers: [MifidApiService],
  template: '<app-dynamic-form-screen [screen]="screen" />',
})
export class NationalityPage {
  private readonly api = inject(MifidApiService);
  private readonly nav = inject(IonNav);

  protected readonly screen: FormScreen = {
    title: 'mifid_nationalityInformation',
    formType: FormType.MIFIR,
    skeleton: 'medium',
    api: this.api,
    load: () => this.api.getMifidForm(),
    submit: (answers) => this.api.saveMifidFormData(answers),
    success: 'mifid_nationalityInfoUpdated',
    failure: 'mifid_somethingWentWrong',
    giveUp: () => this.nav.popToRoot(),
  };
}
