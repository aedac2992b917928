import { Service, computed, effect, inject, linkedSignal, untracked } from '@angular/core';
import { ClosedOrder, OpenPositionsStore, OrderHistoryApiService } from '@wv/domains/shared/client-trading/data-access';
import { UserStore } from '@wv/domains/shared/user';
import { Subscription } from 'rxjs';
import { groupByDay } from './days';

const PAGE = 50;

/** The closed trades of the active account, as far back as the client has scrolled. */
@Service({ autoProvided: false })
export class OrderHistory {
  private readonly api = inject(OrderHistoryApiService);
  private readonly user = inject(UserStore);
  private readonly positions = inject(OpenPositionsStore);
  private request = Subscription.EMPTY;

  private readonly state = linkedSignal({
    source: this.user.tradingAccountId,
    computation: () => ({
      deals: [] as ClosedOrder[],
      total: Infinity,
      phase: 'empty' as 'empty' | 'loading' | 'loaded' | 'failed',
    }),
  });
  readonly phase = computed(() => this.state().phase);
  readonly deals = computed(() => this.state().deals);
  readonly hasMore = computed(() => this.deals().length < this.state().total);
  /** Only a day that is loaded as a whole has a sum. */
  readonly days = computed(() => groupByDay(this.deals(), this.user.accountCurrencyDecimalDigits(), this.hasMore()));

  /** Loads the newest trades, and again whenever a position is closed or becomes smaller. */
  follow(): void {
    const held = computed(() =>
      this.positions
        .openPositionsEntities()
        .map(({ tradeId, quantity }) => `${tradeId} ${quantity}`)
        .join(),
    );
    effect(() => {
      held();
      if (this.user.tradingAccountId()) untracked(() => this.load(0));
    });
  }

  loadMore(): void {
    if (this.phase() !== 'loading' && this.hasMore()) this.load(this.deals().length);
  }

  private load(offset: number): void {
    const account = this.user.tradingAccountId();
    if (!account) return;
    this.request.unsubscribe();
    this.state.update((state) => ({ ...state, phase: 'loading' }));
    const settle = (change: Partial<ReturnType<typeof this.state>>) => {
      if (this.user.tradingAccountId() === account) this.state.update((state) => ({ ...state, ...change }));
    };
    this.request = this.api.getOrderHistory(account, { limit: PAGE, offset }).subscribe({
      next: ({ data, metadata }) =>
        settle({ deals: join(this.deals(), data.closedOrders), total: metadata.pagination.totalEntities, phase: 'loaded' }),
      error: () => settle({ phase: 'failed' }),
    });
  }
}

/** Pages overlap when trades are closed in the meantime. */
function join(known: readonly ClosedOrder[], loaded: readonly ClosedOrder[]): ClosedOrder[] {
  const deals = new Map([...known, ...loaded].map((deal) => [deal.tradeId, deal]));
  return [...deals.values()].sort((one, other) => Date.parse(other.closeTime) - Date.parse(one.closeTime));
}
