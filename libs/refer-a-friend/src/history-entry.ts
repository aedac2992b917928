import { Component, computed, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { BadgeComponent } from '@wv/design-system/badge';
import { IconComponent } from '@wv/design-system/icon';
import { DatePipe, MoneyPipe, TestIdDirective } from '@wv/domains/shared/ui';
import { statusOf } from './referral-history.store';
import { type HistoryEntry, StatusTypes } from './referral-records';
import { StatusIndicatorComponent } from './status-indicator';

/** One friend: how far they have got, and what they have earned the client. */
@Component({
  selector: 'raf-history-entry',
  imports: [BadgeComponent, DatePipe, IconComponent, MoneyPipe, StatusIndicatorComponent, TestIdDirective, TranslocoPipe],
  template: `
    <header>
      <wv-ion-icon name="person" [size]="16" />
      <h3 wvTestId="raf-history-entry-name">{{ historyEntry().mConnection.mName }}</h3>
      <raf-status-indicator [type]="status()" />
    </header>
    <dl>
      <div>
        <dt>{{ 'raf_status' | transloco }}</dt>
        <dd [wvTestId]="'raf-history-entry-status-' + status()">
          @if (status(); as status) {
            <wv-ion-badge shape="rectangle" [size]="20" [class]="status">{{ 'raf_' + status | transloco }}</wv-ion-badge>
          } @else {
            –
          }
        </dd>
      </div>
      <div>
        <dt>{{ 'raf_Registration' | transloco }}</dt>
        <dd class="num" wvTestId="raf-history-entry-registration">{{ (registration() | date: 'dd/MM/yyyy') || '–' }}</dd>
      </div>
      @if (lastDay(); as day) {
        <div>
          <dt>{{ 'raf_validUntil' | transloco }}</dt>
          <dd class="num">{{ day | date: 'dd/MM/yyyy' }}</dd>
        </div>
      }
      <div>
        <dt>{{ 'raf_moneyEarned' | transloco }}</dt>
        <dd class="num" wvTestId="raf-history-entry-earned">
          @if (historyEntry().mReward.value.mAmount?.mMoney; as money) {
            {{ money.mAmount | money: money.mCurrency }}
          } @else {
            –
          }
        </dd>
      </div>
    </dl>
  `,
  styleUrls: ['./history-entry.css', './figures.css'],
})
export class HistoryEntryComponent {
  readonly historyEntry = input.required<HistoryEntry>();
  protected readonly status = computed(() => statusOf(this.historyEntry()));
  protected readonly registration = computed(() => dateOf(this.historyEntry().mConnection.mConnectionDate));
  /** Until then, the reward can still be earned. */
  protected readonly lastDay = computed(() => {
    const { mExpirationDate } = this.historyEntry().mConnection;
    return this.status() === StatusTypes.Pending ? dateOf(mExpirationDate?.value) : null;
  });
}

function dateOf({ year, month, day }: HistoryEntry['mConnection']['mConnectionDate'] = {}): Date | null {
  return year && month && day ? new Date(year, month - 1, day) : null;
}
