import { Component, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ErrorStateComponent, keepFailure } from '@wv/domains/shared/ui';
import { HowItWorksComponent } from './how-it-works';
import { ReferAFriendStore } from './refer-a-friend.store';
import { BannerComponent } from './referral-banner';
import { ReferralsRewardsComponent } from './referrals-rewards';

/** What a friend is worth, what has been earned, and how it works. */
@Component({
  selector: 'raf-home',
  imports: [BannerComponent, ErrorStateComponent, HowItWorksComponent, ReferralsRewardsComponent, TranslocoPipe],
  template: `
    @if (shown() === 'failed') {
      <wv-error-state
        [message]="'raf_error_somethingWentWrong' | transloco"
        [isLoading]="store.phase() === 'loading'"
        (refresh)="store.load()"
      />
    } @else {
      <raf-banner />
      <raf-referrals-rewards />
      <raf-how-it-works />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--spacing-xl);
      padding-block: var(--spacing-xl);
    }
  `,
})
export class ReferralHomeComponent {
  protected readonly store = inject(ReferAFriendStore);
  protected readonly shown = keepFailure(this.store.phase);
}
