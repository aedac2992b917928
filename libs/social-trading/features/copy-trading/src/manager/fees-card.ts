import { Component, computed, inject, input } from '@angular/core';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { readDate } from '@wv/core/util';
import { MoneyPipe, formatIn, formatMoney } from '@wv/domains/shared/ui';
import { type ChartData, ChartJsComponent, type TooltipItem } from '@wv/social-trading/ui/charts';
import { DayPipe } from '../frame/day.pipe';
import { monthIn } from '../strategies/month.pipe';
import type { AllFees } from './fees';

/** The fees of twelve months in one currency; what is still due has a dashed bar. */
@Component({
  selector: 'st-fees',
  imports: [ChartJsComponent, DayPipe, MoneyPipe, TranslocoPipe],
  template: `
    <header>
      <div class="total">
        <span>{{ 'manager_fees' | transloco }}</span>
        <strong class="num">{{ fees().total | money: fees().currency }}</strong>
      </div>
      <dl>
        <div>
          <dt>{{ 'manager_due' | transloco: { date: (fees().due.date | day) } }}</dt>
          <dd class="num">{{ fees().due.amount | money: fees().currency }}</dd>
        </div>
        <div>
          <dt>{{ 'manager_paid_to' | transloco }}</dt>
          <dd>
            @for (place of fees().paidTo; track place.login) {
              <div dir="auto">
                {{ place.kind === 'wallet' ? ('manager_to_wallet' | transloco) : place.name }}
                @if (place.login; as login) {
                  <span class="num">#{{ login }}</span>
                }
              </div>
            }
          </dd>
        </div>
      </dl>
    </header>
    <common-chart-js bypassTranslation type="bar" [dataOptions]="chart()" [tooltipLabel]="describe" />
    <p>{{ 'manager_fees_note' | transloco }}</p>
  `,
  styleUrls: ['../frame/figures.css', './fees-card.css'],
})
export class FeesComponent {
  readonly fees = input.required<AllFees>();
  private readonly texts = inject(TranslocoService);

  /** The bars are in whole units. */
  protected readonly describe = ({ label, dataIndex }: TooltipItem): string =>
    `${label}: ${formatMoney(this.fees().months[dataIndex].amount, this.fees().currency)}`;
  protected readonly chart = computed((): ChartData => {
    const { months } = this.fees();
    const language = this.texts.getActiveLang();
    const name = formatIn(language, { month: monthIn(language) });
    return {
      labels: months.map(({ month }) => name.format(readDate(`${month}-01`))),
      datasets: [
        {
          data: months.map(({ amount }) => Math.round(amount)),
          // A dashed bar of no height would be a dotted line.
          backgroundColor: months.map(({ isDue, amount }) => (isDue && Math.round(amount) ? 'transparent' : 'var(--text-950)')),
        },
      ],
    };
  });
}
