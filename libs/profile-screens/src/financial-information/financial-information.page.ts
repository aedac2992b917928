import { Component, inject } from '@angular/core';
import { IonNav } from '@ionic/angular/ion-nav';
import { FinancialInformationApiService } from '@members-area/data-access-account-management';
import { DynamicFormScreenTemplate, type FormScreen, FormStepsHeaderComponent } from '@wv/account-forms';
import { RBACheckService } from '@wv/domains/shared/data-access';
import { ExtendedProfileStore } from '@wv/domains/shared/user';
import { FormType } from '@wv/dynamic-forms';
import { injectQuestionnaire, isAnswered } from './questionnaire';

/** The client's means and experience: the questions, or the answers once they are given. */
@Component({
  selector: 'app-financial-menu',
  imports: [DynamicFormScreenTemplate, FormStepsHeaderComponent],
  providers: [FinancialInformationApiService],
  template: `
    @if (isAnswered) {
      <app-dynamic-form-screen [screen]="answers" />
    } @else {
      <app-dynamic-form-screen #page [screen]="questions">
        <app-form-steps-header ngProjectAs="ion-header" hasPageBefore [form]="page.form()" (left)="nav.pop()" />
      </app-dynamic-form-screen>
    }
  `,
})
export class FinancialInformationPage {
  protected readonly nav = inject(IonNav);
  private readonly api = inject(FinancialInformationApiService);
  private readonly riskCheck = inject(RBACheckService);
  protected readonly isAnswered = isAnswered(inject(ExtendedProfileStore).profile());

  protected readonly questions: FormScreen = {
    ...injectQuestionnaire(),
    // Clients who open it here were not on their way to another page.
    saved: () => this.riskCheck.resetOrigin(),
    leave: () => this.nav.pop(),
    giveUp: () => this.nav.popToRoot(),
  };
  protected readonly answers: FormScreen = {
    ...this.questions,
    formType: FormType.RBACompleted,
    load: () => this.api.getFinancialInformationCompleted(),
  };
}
