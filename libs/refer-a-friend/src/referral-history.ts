import { Component, inject } from '@angular/core';
import { SkeletonComponent } from '@wv/design-system/skeleton';
import { DateDropdownFilterComponent, ListStateComponent, TestIdDirective, toIsoDay } from '@wv/domains/shared/ui';
import { HistoryEntryComponent } from './history-entry';
import { HistorySummaryComponent } from './history-summary';
import { ReferralHistoryStore } from './referral-history.store';

/** The friends of a period, and what they have brought. */
@Component({
  selector: 'raf-history',
  imports: [
    DateDropdownFilterComponent,
    HistoryEntryComponent,
    HistorySummaryComponent,
    ListStateComponent,
    SkeletonComponent,
    TestIdDirective,
  ],
  templateUrl: './referral-history.html',
  styleUrl: './referral-history.css',
  providers: [ReferralHistoryStore],
})
export class HistoryComponent {
  protected readonly store = inject(ReferralHistoryStore);

  protected loadHistory(period: readonly string[]): void {
    const [firstDay, lastDay] = period.map(toIsoDay);
    this.store.fetchHistoryData(firstDay, lastDay);
  }
}
