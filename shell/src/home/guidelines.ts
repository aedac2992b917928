import { Component, computed, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { SupportAddressComponent } from '@members-area/data-access-account-management';
import { PATHS } from '@wv/core/config';
import { ButtonComponent } from '@wv/design-system/button';
import { ProgressBarComponent } from '@wv/design-system/progress-bar';
import { EligibilityFlag, EligibilityStore, GuidelinesBannerService, UserStore, ValidationStatus } from '@wv/domains/shared/user';

/** How far a client has come on the way to trading with real money, and the next step. */
@Component({
  selector: 'app-guidelines',
  imports: [ButtonComponent, ProgressBarComponent, RouterLink, SupportAddressComponent, TranslocoPipe],
  template: `
    @if (step(); as step) {
      <section class="notice">
        <div>
          <b>{{ step.title | transloco }}</b>
          <p>{{ step.description | transloco }}</p>
          <wv-ion-progress-bar [progress]="step.pct" [label]="step.title | transloco" />
        </div>
        <a wvIonButton size="40" buttonHierarchy="border" [routerLink]="step.path">{{ step.buttonDsc | transloco }}</a>
      </section>
    } @else if (isRejected()) {
      <section class="notice">
        <div>
          <b>{{ 'home_rejected_title' | transloco }}</b>
          <p>
            {{ (user.hasRealMoneyAccount() ? 'rejected_no_withdrawals' : 'home_rejected_lead') | transloco }}
            <app-support-address />
          </p>
        </div>
      </section>
    }
  `,
  styleUrl: './notice.css',
  styles: `
    :host {
      display: contents;
    }
    div {
      flex: 1 1 240px;
    }
    p {
      margin-block: var(--spacing-xxs) var(--spacing-md);
      color: var(--text-700);
    }
  `,
})
export class GuidelinesComponent {
  private readonly guidelines = inject(GuidelinesBannerService);
  protected readonly user = inject(UserStore);
  private readonly eligibility = inject(EligibilityStore);
  protected readonly isRejected = computed(() => this.user.validationState()?.status === ValidationStatus.Rejected);
  protected readonly step = computed(() => {
    const status = this.user.validationState()?.status;
    const step = status && this.guidelines.buildBanner(false, this.user.segments())[status];
    if (!step || !this.guidelines.isGuidelinesVisible()) return undefined;
    if (status !== ValidationStatus.Validated) return { ...step, path: `/${PATHS.profileValidate}` };
    // A verified client only has to make a deposit.
    return this.eligibility.mayUse(EligibilityFlag.Deposit) ? { ...step, path: `/${PATHS.deposits}` } : undefined;
  });
}
