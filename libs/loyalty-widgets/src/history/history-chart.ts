import { Component, booleanAttribute, computed, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import type { DailyCoinStatistic } from '@members-area/data-access-loyalty-program';
import { COIN_COLOURS, LegendChipComponent, WvcValueFormatPipe } from '@members-area/loyalty-ui';
import { type GroupBy, groupCoins, sumCoins, ticksFor } from './coin-groups';

const SERIES = [
  { amount: 'earnedCoins', text: 'velto_home_transactionHistory_earned' },
  { amount: 'redeemedCoins', text: 'velto_dashboard_redeemed' },
  { amount: 'expiredCoins', text: 'velto_dashboard_expired' },
] as const;

/** In the order of the bars, where what was redeemed comes first. */
const BARS = [SERIES[1], SERIES[0], SERIES[2]];

/** More groups than these are scrolled. */
const FITTING = 7;

/** Coins that were earned, redeemed and lost, as bars side by side. */
@Component({
  selector: 'lp-history-chart',
  imports: [LegendChipComponent, TranslocoPipe, WvcValueFormatPipe],
  templateUrl: './history-chart.html',
  styleUrl: './history-chart.css',
})
export class HistoryChartComponent {
  readonly days = input.required<readonly DailyCoinStatistic[]>();
  readonly groupBy = input<GroupBy>('day');
  readonly hasTotals = input(false, { transform: booleanAttribute });

  protected readonly series = SERIES;
  protected readonly bars = BARS.map((bar) => ({ ...bar, colour: COIN_COLOURS[SERIES.indexOf(bar)] }));
  protected readonly groups = computed(() => groupCoins(this.days(), this.groupBy()));
  protected readonly isScrolled = computed(() => this.groups().length > FITTING);
  protected readonly totals = computed(() => sumCoins(this.days()));
  protected readonly ticks = computed(() =>
    ticksFor(Math.max(0, ...this.groups().flatMap((group) => SERIES.map(({ amount }) => group[amount])))),
  );
  protected readonly top = computed(() => this.ticks().at(-1) ?? 1);
}
