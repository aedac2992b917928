import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { MoneyPipe, TestIdDirective } from '@wv/domains/shared/ui';
import { CardComponent } from './card';
import { StatusIndicatorComponent } from './status-indicator';

/** What the friends of one period have brought, and how far they have got. */
@Component({
  selector: 'raf-history-summary',
  imports: [CardComponent, MoneyPipe, StatusIndicatorComponent, TestIdDirective, TranslocoPipe],
  template: `
    <raf-card>
      <div class="earned">
        <dl>
          <dt>{{ 'raf_totalMoneyEarned' | transloco }}</dt>
          @for (earned of earnedAmounts(); track earned.currency) {
            <dd class="num" wvTestId="raf-history-summary-earned">{{ earned.amount | money: earned.currency }}</dd>
          }
        </dl>
        <p>
          <raf-status-indicator type="successful" />{{ 'raf_successful' | transloco }}
          <b class="num" wvTestId="raf-history-summary-successful">{{ referralsCounts().successful }}</b>
        </p>
      </div>
      <dl class="counts">
        @for (status of open; track status) {
          <div>
            <dt><raf-status-indicator [type]="status" />{{ 'raf_' + status | transloco }}</dt>
            <dd class="num" [wvTestId]="'raf-history-summary-' + status">{{ referralsCounts()[status] }}</dd>
          </div>
        }
      </dl>
    </raf-card>
  `,
  styleUrls: ['./history-summary.css', './figures.css'],
})
export class HistorySummaryComponent {
  /** One sum for each currency. */
  readonly earnedAmounts = input.required<readonly { currency: string; amount: number }[]>();
  readonly referralsCounts = input.required<Record<'successful' | 'pending' | 'expired' | 'ineligible', number>>();
  protected readonly open = ['pending', 'expired', 'ineligible'] as const;
}
