import { Location } from '@angular/common';
import { Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { FinancialInformationApiService } from '@members-area/data-access-account-management';
import { DynamicFormScreenTemplate, type FormScreen, FormStepsHeaderComponent } from '@wv/account-forms';
import { PATHS } from '@wv/core/config';
import { RBACheckService } from '@wv/domains/shared/data-access';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { injectQuestionnaire } from './questionnaire';

/** Where to send a client who has to answer the questionnaire first. */
@Component({
  selector: 'app-risk-form',
  imports: [DynamicFormScreenTemplate, FormStepsHeaderComponent, TranslocoPipe],
  providers: [FinancialInformationApiService],
  template: `
    <app-dynamic-form-screen #page [screen]="screen">
      <ng-container ngProjectAs="ion-header">
        <h1>{{ 'risk_form_title' | transloco }}</h1>
        <p>{{ 'risk_form_lead' | transloco }}</p>
        <app-form-steps-header hasPageBefore [form]="page.form()" (left)="goBack()" />
      </ng-container>
    </app-dynamic-form-screen>
  `,
  styleUrl: './risk-form.page.css',
})
export class RiskFormPage {
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private readonly riskCheck = inject(RBACheckService);
  /** Nothing when the client came by a link from outside. */
  private readonly pageBefore = this.router.currentNavigation()?.previousNavigation;

  protected readonly screen: FormScreen = {
    ...injectQuestionnaire(),
    leave: () => this.goOn(),
  };

  constructor() {
    // The client may have started their task there.
    void inject(SidebarService).close();
  }

  protected goBack(): void {
    if (this.pageBefore) this.location.back();
    else void this.router.navigateByUrl(`/${PATHS.home}`);
  }

  private async goOn(): Promise<void> {
    const { returnUrl } = this.riskCheck;
    this.riskCheck.resetOrigin();
    if (!returnUrl) return this.goBack();
    // The client may go on in the side panel, which opens over the current page: that must not be this form.
    await this.router.navigateByUrl(`/${PATHS.home}`, { replaceUrl: true });
    await this.router.navigateByUrl(`/${returnUrl}`);
  }
}
