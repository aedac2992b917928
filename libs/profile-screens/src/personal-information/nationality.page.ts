import { Component, inject } from '@angular/core';
import { IonNav } from '@ionic/angular/ion-nav';
import { injectForm } from '@members-area/data-access-account-management';
import { DynamicFormScreenTemplate, type FormScreen } from '@wv/account-forms';
import { FormType } from '@wv/dynamic-forms';

/** The client's nationality, which the broker reports with each trade. */
@Component({
  selector: 'app-mifid',
  imports: [DynamicFormScreenTemplate],
  template: '<app-dynamic-form-screen [screen]="screen" />',
})
export class NationalityPage {
  private readonly api = injectForm('nationality');
  private readonly nav = inject(IonNav);

  protected readonly screen: FormScreen = {
    title: 'mifid_nationalityInformation',
    formType: FormType.MIFIR,
    skeleton: 'medium',
    isRecord: true,
    api: this.api,
    load: this.api.load,
    submit: this.api.submit,
    success: 'mifid_nationalityInfoUpdated',
    failure: 'mifid_somethingWentWrong',
    giveUp: () => this.nav.popToRoot(),
  };
}
