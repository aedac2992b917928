import { Component, computed, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { IconComponent } from '@wv/design-system/icon';
import { SkeletonComponent } from '@wv/design-system/skeleton';
import { MoneyPipe, TestIdDirective } from '@wv/domains/shared/ui';
import { CardComponent } from './card';
import { ReferAFriendStore, TabKey } from './refer-a-friend.store';
import { StatusTypes } from './referral-records';
import { StatsChartComponent } from './stats-chart';
import { StatusIndicatorComponent } from './status-indicator';

/** How many friends have come, how far they have got, and what they have earned the client. */
@Component({
  selector: 'raf-referrals-rewards',
  imports: [
    CardComponent,
    IconComponent,
    MoneyPipe,
    SkeletonComponent,
    StatsChartComponent,
    StatusIndicatorComponent,
    TestIdDirective,
    TranslocoPipe,
  ],
  templateUrl: './referrals-rewards.html',
  styleUrls: ['./referrals-rewards.css', './figures.css'],
  host: { '[attr.aria-busy]': '!store.isLoaded()' },
})
export class ReferralsRewardsComponent {
  protected readonly store = inject(ReferAFriendStore);
  protected readonly stats = computed(() => {
    const totals = this.store.totals();
    return [
      { key: StatusTypes.Successful, label: 'raf_successful', value: totals?.SUCCESSFUL?.count ?? 0 },
      { key: StatusTypes.Pending, label: 'raf_pending', value: totals?.PENDING?.count ?? 0 },
      { key: StatusTypes.Expired, label: 'raf_expired', value: totals?.EXPIRED?.count ?? 0 },
      { key: StatusTypes.Ineligible, label: 'raf_ineligible', value: totals?.INELIGIBLE?.count ?? 0 },
    ];
  });
  protected readonly total = computed(() => this.stats().reduce((sum, { value }) => sum + value, 0));

  protected goToHistory(): void {
    this.store.setActiveTabKey(TabKey.History);
  }
}
