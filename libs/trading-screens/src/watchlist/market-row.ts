import { Component, computed, inject, input, output } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { IconComponent } from '@wv/design-system/icon';
import { MarketOpenStateService, OrderDirection, SymbolStoreItem } from '@wv/domains/shared/client-trading/data-access';
import { PercentComponent, SymbolIconComponent } from '@wv/domains/shared/ui';
import { MarketHoursPipe } from '../instrument/market-hours.pipe';
import { QuoteComponent } from './quote';

/** An instrument with its change of the day and its two prices: a row of a grid. */
@Component({
  selector: 'app-market-row',
  imports: [IconComponent, MarketHoursPipe, PercentComponent, QuoteComponent, SymbolIconComponent, TranslocoPipe],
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

  protected readonly sides = [OrderDirection.Sell, OrderDirection.Buy];
  protected readonly market = inject(MarketOpenStateService).getSymbolOpenStatus(computed(() => this.instrument().symbolName));
}
