import { Component, input } from '@angular/core';
import type { StatusTypes } from './referral-records';
import { StatusIndicatorComponent } from './status-indicator';

/** The share of each state in all referrals. The figures beside it say the same to screen readers. */
@Component({
  selector: 'raf-stats-chart',
  imports: [StatusIndicatorComponent],
  template: `
    @for (stat of stats(); track stat.key) {
      @if (stat.value) {
        <raf-status-indicator [type]="stat.key" [style.inline-size.%]="(stat.value / (totalReferrals() || 1)) * 100" />
      }
    }
  `,
  styles: `
    :host {
      display: flex;
      gap: var(--spacing-xxs);
      block-size: 8px;
      overflow: hidden;
      border-radius: var(--radius-full);
      background: var(--background-100);
    }
    raf-status-indicator {
      flex: initial; /* makes room for the gaps */
      border-radius: 0;
    }
  `,
  host: { 'aria-hidden': 'true' },
})
export class StatsChartComponent {
  readonly stats = input.required<readonly { key: StatusTypes; value: number }[]>();
  readonly totalReferrals = input.required<number>();
}
