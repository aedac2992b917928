import { Component, computed, effect, inject, untracked } from '@angular/core';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { injectThisWeek } from '@wv/domains/shared/client-trading/data-access';
import { PnlValueComponent, Today, formatIn } from '@wv/domains/shared/ui';
import { UserStore } from '@wv/domains/shared/user';
import { addDays } from 'date-fns';
import { OrderHistory } from './order-history';

/** In px, the height of the highest bar. */
const HEIGHT = 44;

/** The profit or loss of this week so far, with a bar for each day: hollow for a profit, filled for a loss. */
@Component({
  selector: 'app-week-result',
  imports: [PnlValueComponent, TranslocoPipe],
  templateUrl: './week-result.html',
  styleUrl: './week-result.css',
})
export class WeekResultComponent {
  private readonly history = inject(OrderHistory);
  private readonly texts = inject(TranslocoService);
  protected readonly currency = inject(UserStore).accountCurrencyInfo;
  private readonly monday = injectThisWeek();
  private readonly present = inject(Today).start;

  private readonly isWhole = computed(() => this.history.knownSince() < this.monday());
  protected readonly days = computed(() => {
    const sums = new Map(this.history.days().map(({ start, sum }) => [+start, sum ?? 0]));
    const days = Array.from({ length: 7 }, (_, at) => addDays(this.monday(), at));
    const language = this.texts.getActiveLang();
    const today = this.texts.translate<string>('history_today'); // a longer word is wider than a bar
    const results = days
      .map((day) => ({ day, sum: sums.get(+day) ?? 0 }))
      // The weekend counts only when something was traded.
      .filter(({ sum }, at) => at < 5 || sum);
    const most = Math.max(...results.map(({ sum }) => Math.abs(sum)), 1);
    return results.map(({ day, sum }) => ({
      name: +day === this.present() && today.length < 6 ? today : formatIn(language, { weekday: 'short' }).format(day),
      sum,
      height: sum && Math.max(3, (Math.abs(sum) / most) * HEIGHT),
    }));
  });
  protected readonly total = computed(() =>
    this.isWhole() && !this.history.unreadable() ? this.days().reduce((total, { sum }) => total + sum, 0) : undefined,
  );

  constructor() {
    effect(() => {
      if (this.history.canLoadMore() && !this.isWhole()) untracked(() => this.history.loadNextPage());
    });
  }
}
