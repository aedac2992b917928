import {
  Component,
  DestroyRef,
  EnvironmentInjector,
  effect,
  inject,
  input,
  output,
  untracked,
  viewChild,
  viewChildren,
} from '@angular/core';
import { OrderDirection, type SymbolStoreItem } from '@wv/domains/shared/client-trading/data-access';
import { PercentComponent, PriceComponent, SymbolIconComponent } from '@wv/domains/shared/ui';
import { MarketClosedComponent } from './market-closed';
import { QuoteDirective } from './quote.directive';
import { RowDrawing } from './row-drawing';

/**
 * An instrument with its change of the day and its two prices: a row of a grid. It writes the figures past change detection,
 * which would cost more than all else that a price does here.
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

  private readonly change = viewChild.required(PercentComponent);
  private readonly quotes = viewChildren(QuoteDirective);

  protected readonly sell = OrderDirection.Sell;
  protected readonly buy = OrderDirection.Buy;

  private readonly drawing = inject(RowDrawing);
  private isDrawn = false;

  constructor() {
    // An effect of the application, not of this view: otherwise Angular would walk down to the view with every price.
    const follower = effect(() => this.follow(), { injector: inject(EnvironmentInjector) });
    inject(DestroyRef).onDestroy(() => follower.destroy());
  }

  private follow(): void {
    const { priceChange, bidAsk } = this.instrument();
    priceChange();
    bidAsk();
    if (this.isDrawn) this.drawing.request(this.draw);
    else untracked(this.draw);
  }

  private readonly draw = (): void => {
    const { priceChange, bidAsk } = this.instrument();
    const price = bidAsk();
    this.isDrawn = !!price;
    this.change().write(priceChange());
    for (const quote of this.quotes()) quote.write(price?.[quote.appQuote()]);
  };
}
