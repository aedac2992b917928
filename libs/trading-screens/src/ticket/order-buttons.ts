import { Component, booleanAttribute, computed, input, output } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { IconComponent } from '@wv/design-system/icon';
import {
  OrderDirection,
  SymbolStoreItem,
  getDisplaySpread,
  isForexProfitCalculationMode,
} from '@wv/domains/shared/client-trading/data-access';
import { PriceComponent } from '@wv/domains/shared/ui';
import { VolumePipe } from '../figures/volume.pipe';

const SIDES = [
  { direction: OrderDirection.Sell, price: 'bid', icon: 'arrow-down-right' },
  { direction: OrderDirection.Buy, price: 'ask', icon: 'arrow-up-right' },
] as const;

/** The live price of each side of an instrument. A press chooses the side; solid buttons send an order and say so. */
@Component({
  selector: 'app-order-buttons',
  imports: [IconComponent, PriceComponent, TranslocoPipe, VolumePipe],
  templateUrl: './order-buttons.html',
  styleUrl: './order-buttons.css',
  host: { role: 'group', '[attr.aria-label]': 'instrument()?.symbolDisplayName' },
})
export class OrderButtonsComponent {
  readonly instrument = input<SymbolStoreItem>();
  /** The chosen side. */
  readonly side = input<OrderDirection>();
  /** Colours both outlines, where no side is chosen yet. */
  readonly coloured = input(false, { transform: booleanAttribute });
  /** In lots: what a press on a price buys or sells at once. Without it a press only chooses. */
  readonly oneClickVolume = input<number>();
  /** Sides that cannot be traded now. */
  readonly disabled = input<readonly OrderDirection[]>([]);
  /** An order is under way: presses have to wait. */
  readonly isBusy = input(false);
  readonly pressed = output<OrderDirection>();

  protected readonly sides = SIDES;
  protected readonly spread = computed(() => {
    const instrument = this.instrument();
    const prices = instrument?.bidAsk();
    if (!prices) return undefined;
    const { noOfDecimals, profitCalculationMode } = instrument as SymbolStoreItem;
    const size = getDisplaySpread(prices.bid, prices.ask, noOfDecimals, profitCalculationMode);
    return size.toFixed(isForexProfitCalculationMode(profitCalculationMode) ? 1 : noOfDecimals);
  });
}
