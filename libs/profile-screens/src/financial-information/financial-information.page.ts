import { Component, inject } from '@angular/core';
import { IonNav } from '@ionic/angular/ion-nav';
import { FinancialInformationApiService } from '@members-area/data-access-account-management';
import { DynamicFormScreenTemplate, type FormScreen, FormStepsHeaderComponent } from '@wv/account-forms';
import { RBACheckService } from '@wv/domains/shared/data-access';
import { injectQuestionnaire } from './questionnaire';

/** The client's means and experience, in the side panel. */
@Component({
  selector: 'app-financial-menu',
  imports: [DynamicFormScreenTemplate, FormStepsHeaderComponent],
  providers: [FinancialInformationApiService],
  template: `
    <app-dynamic-form-screen #page [screen]="screen">
      <app-form-steps-header ngProjectAs="ion-header" hasPageBefore [form]="page.form()" (left)="nav.pop()" />
    </app-dynamic-form-screen>
  `,
})
export class FinancialInformationPage {
  protected readonly nav = inject(IonNav);
  private readonly riskCheck = inject(RBACheckService);

  protected readonly screen: FormScreen = {
    ...injectQuestionnaire(),
    // Whoever opens it here is not on the way to somewhere else.
    saved: () => this.riskCheck.resetOrigin(),
    leave: () => this.nav.pop(),
    giveUp: () => this.nav.popToRoot(),
  };
}
