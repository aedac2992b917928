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

interface Amount {
  readonly text: string;
  readonly amount: number | null | undefined;
  readonly isSigned?: boolean;
  readonly longNight?: ReturnType<InstrumentTerms['longNightFor']>;
}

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
  protected readonly amounts = computed((): readonly Amount[] => [
    { text: 'instrument_margin', amount: this.terms.marginFor(OrderDirection.Buy, 1) },
    ...(this.commission() === 0 ? [] : [{ text: 'instrument_commission', amount: this.commission(), isSigned: true }]),
    this.swapOf('instrument_swap_buy', OrderDirection.Buy),
    this.swapOf('instrument_swap_sell', OrderDirection.Sell),
  ]);

  private swapOf(text: string, side: OrderDirection): Amount {
    return { text, amount: this.terms.swapFor(side, 1), isSigned: true, longNight: this.terms.longNightFor(side, 1) };
  }
}
