import { Component, computed, inject, input, output } from '@angular/core';
import { MarketOpenStateService, OrderDirection, SymbolStoreItem } from '@wv/domains/shared/client-trading/data-access';
import { PercentComponent, PriceComponent, SymbolIconComponent } from '@wv/domains/shared/ui';
import { MarketClosedComponent } from './market-closed';
import { QuoteDirective } from './quote.directive';

/**
 * An instrument with its change of the day and its two prices: a row of a grid. It is drawn with every price, so nothing in
 * its template may be slow.
 */
@Component({
  selector: 'app-market-row',
  imports: [MarketClosedComponent, PercentComponent, PriceComponent, QuoteDirective, SymbolIconComponent],
  templateUrl: './market-row.html',
  styleUrl: './market-row.css',
  host: { role: 'row', '[attr.aria-selected]': 'isSelected()' },
})
export class MarketRowComponent {
  readonly instrument = input.required<SymbolStoreItem>();
  readonly isSelected = input(false);
  /** Whether the Tab key leads here; from here on arrows move. */
  readonly isTabStop = input(false);
  /** In px. */
  readonly iconSize = input(32);
  readonly chosen = output();
  readonly sidePressed = output<OrderDirection>();

  protected readonly sell = OrderDirection.Sell;
  protected readonly buy = OrderDirection.Buy;
  protected readonly state = inject(MarketOpenStateService).getSymbolOpenStatus(computed(() => this.instrument().symbolName));
}
