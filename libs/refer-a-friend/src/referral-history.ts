import { DatePipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { BadgeComponent } from '@wv/design-system/badge';
import { IconComponent } from '@wv/design-system/icon';
import { SkeletonComponent } from '@wv/design-system/skeleton';
import { DateDropdownFilterComponent, ListStateComponent, MoneyPipe, toIsoDay } from '@wv/domains/shared/ui';
import { ReferralHistoryStore, statusOf } from './referral-history.store';
import type { HistoryEntry } from './referral-records';
import { StatusIndicatorComponent } from './status-indicator';

/** The friends of a period: how far each has got, and what they have earned the client. */
@Component({
  selector: 'raf-history',
  imports: [
    BadgeComponent,
    DateDropdownFilterComponent,
    DatePipe,
    IconComponent,
    ListStateComponent,
    MoneyPipe,
    SkeletonComponent,
    StatusIndicatorComponent,
    TranslocoPipe,
  ],
  templateUrl: './referral-history.html',
  styleUrls: ['./referral-history.css', './card.css'],
  providers: [ReferralHistoryStore],
})
export class ReferralHistoryComponent {
  protected readonly store = inject(ReferralHistoryStore);
  protected readonly statusOf = statusOf;
  protected readonly open = ['pending', 'expired', 'ineligible'] as const;

  protected loadHistory(period: readonly string[]): void {
    const [firstDay, lastDay] = period.map(toIsoDay);
    this.store.fetchHistoryData(firstDay, lastDay);
  }

  protected registrationOf({ mConnection }: HistoryEntry): Date | null {
    const { year, month, day } = mConnection.mConnectionDate;
    return year && month && day ? new Date(year, month - 1, day) : null;
  }
}
