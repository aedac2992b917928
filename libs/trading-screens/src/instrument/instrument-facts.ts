import { Component, computed, inject, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import {
  OrderDirection,
  type SymbolStoreItem,
  SymbolsStore,
  getCommission,
  isForexProfitCalculationMode,
} from '@wv/domains/shared/client-trading/data-access';
import { MomentPipe, MoneyPipe } from '@wv/domains/shared/ui';
import { UserStore } from '@wv/domains/shared/user';
import { PriceTextPipe } from '../figures/price-text.pipe';
import { writeSpread } from '../figures/spread';
import { InstrumentTerms } from '../ticket/instrument-terms';
import { TradingHoursComponent } from './trading-hours';

/** What it costs to trade the selected instrument, and when it can be traded. */
@Component({
  selector: 'app-instrument-facts',
  imports: [MomentPipe, MoneyPipe, PriceTextPipe, TradingHoursComponent, TranslocoPipe],
  templateUrl: './instrument-facts.html',
  styleUrl: './instrument-facts.css',
})
export class InstrumentFactsComponent {
  readonly instrument = input.required<SymbolStoreItem>();
  protected readonly user = inject(UserStore);
  protected readonly terms = inject(InstrumentTerms);
  private readonly symbols = inject(SymbolsStore);

  protected readonly spread = computed(() => {
    const size = writeSpread(this.instrument());
    const isForex = isForexProfitCalculationMode(this.instrument().profitCalculationMode);
    return size && { text: isForex ? 'instrument_pips' : 'instrument_points', size };
  });
  private readonly commission = computed(() =>
    getCommission(this.symbols, this.instrument(), OrderDirection.Buy, 1, this.user.accountCurrencyInfo().code),
  );
  protected readonly amounts = computed(() => [
    { text: 'instrument_margin', amount: this.terms.marginFor(OrderDirection.Buy, 1), isSigned: false },
    ...(this.commission() === 0 ? [] : [{ text: 'instrument_commission', amount: this.commission(), isSigned: true }]),
  ]);
  protected readonly swaps = computed(() =>
    [
      { text: 'instrument_swap_buy', side: OrderDirection.Buy },
      { text: 'instrument_swap_sell', side: OrderDirection.Sell },
    ].map(({ text, side }) => ({
      text,
      usual: this.terms.swapFor(side, 1),
      longNight: this.terms.longNightFor(side, 1),
    })),
  );
}
