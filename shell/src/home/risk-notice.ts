import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { RouterLink } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { PATHS } from '@wv/core/config';
import { comeback } from '@wv/core/util';
import { ButtonComponent } from '@wv/design-system/button';
import { RiskBasedStatus } from '@wv/domains/shared/config';
import { RBACheckService } from '@wv/domains/shared/data-access';
import { ExtendedProfileStore } from '@wv/domains/shared/user';
import { filter, startWith } from 'rxjs';

/** In ms: how old the word that answers are missing may be. */
const LONGEST_AGE = 60_000;

/** Tells clients who still owe us the risk form what they can't do until then. */
@Component({
  selector: 'app-risk-notice',
  imports: [ButtonComponent, RouterLink, TranslocoPipe],
  template: `
    @if (isOwed()) {
      <p class="notice">
        {{ 'home_risk_form' | transloco }}
        <a wvIonButton size="40" buttonHierarchy="border" [routerLink]="form" (click)="riskCheck.resetOrigin()">
          {{ 'home_risk_form_open' | transloco }}
        </a>
      </p>
    }
  `,
  styleUrl: './notice.css',
  styles: `
    :host {
      display: contents;
    }
    /* It comes after the page, and may not push that down. */
    .notice {
      position: sticky;
      inset-block-end: var(--spacing-xl);
      z-index: var(--z-sticky);
      margin-block-start: auto;
      box-shadow: var(--shadow-xl);
    }
  `,
})
export class RiskNoticeComponent {
  protected readonly form = `/${PATHS.riskForm}`;
  /** Clients who go there from here also come back here. */
  protected readonly riskCheck = inject(RBACheckService);
  private readonly profiles = inject(ExtendedProfileStore);
  protected readonly isOwed = computed(() => this.profiles.profile()?.riskBasedStatus === RiskBasedStatus.Mandatory);

  constructor() {
    // They may have answered on another device.
    comeback()
      .pipe(
        startWith(null),
        filter(() => this.isOwed()),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.profiles.loadIfOlderThan(LONGEST_AGE));
  }
}
