import { Component, booleanAttribute, computed, input, output } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { OnePressDirective } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';
import { OrderDirection, type SymbolStoreItem } from '@wv/domains/shared/client-trading/data-access';
import { PriceComponent, writeFixed } from '@wv/domains/shared/ui';
import { writeSpread } from '../figures/spread';
import { SteadyPriceDirective } from '../figures/steady-price.directive';
import { VolumePipe } from '../figures/volume.pipe';

/** What the buttons need to know of an instrument. */
export type QuotedInstrument = Pick<SymbolStoreItem, 'symbolDisplayName' | 'noOfDecimals' | 'bidAsk'> &
  Partial<Pick<SymbolStoreItem, 'profitCalculationMode'>>;

const SIDES = [
  { direction: OrderDirection.Sell, price: 'bid', icon: 'arrow-down-right' },
  { direction: OrderDirection.Buy, price: 'ask', icon: 'arrow-up-right' },
] as const;

/** The live price of each side of an instrument. A press chooses the side; solid buttons send an order and say so. */
@Component({
  selector: 'app-order-buttons',
  imports: [IconComponent, OnePressDirective, PriceComponent, SteadyPriceDirective, TranslocoPipe, VolumePipe],
  templateUrl: './order-buttons.html',
  styleUrl: './order-buttons.css',
  host: {
    '[class.long]': 'isLong()',
    '[class.alone]': '!!only()',
    role: 'group',
    '[attr.aria-label]': 'instrument()?.symbolDisplayName',
  },
})
export class OrderButtonsComponent {
  readonly instrument = input<QuotedInstrument>();
  /** Shows this side alone. */
  readonly only = input<OrderDirection>();
  /** The chosen side. */
  readonly side = input<OrderDirection>();
  /** Colours both outlines, where no side is chosen yet. */
  readonly coloured = input(false, { transform: booleanAttribute });
  /** In lots: how much pressing a price buys or sells at once. Without it, pressing a price only chooses the side. */
  readonly oneClickVolume = input<number>();
  /** Sides that cannot be traded now. */
  readonly disabled = input<readonly OrderDirection[]>([]);
  /** An order is being sent: further presses have to wait. */
  readonly isBusy = input(false);
  readonly pressed = output<OrderDirection>();

  protected readonly sides = computed(() => SIDES.filter(({ direction }) => [direction, undefined].includes(this.only())));
  /** Left out if it would cover the prices: the instrument's facts show it, too. */
  protected readonly spread = computed(() => {
    const instrument = this.only() ? undefined : this.instrument();
    const profitCalculationMode = instrument?.profitCalculationMode;
    const size = instrument && profitCalculationMode && writeSpread({ ...instrument, profitCalculationMode });
    return size && size.length < 8 ? size : undefined;
  });
  protected readonly decimals = computed(() => this.instrument()?.noOfDecimals ?? 0);
  /** Prices with so many decimals are written smaller. */
  protected readonly isLong = computed(() => this.decimals() > 6);
  protected readonly writeFixed = writeFixed;
}
