import { Component, ElementRef, computed, effect, inject, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { OrderDirection, SymbolStoreItem, getPriceByDirection } from '@wv/domains/shared/client-trading/data-access';
import { PriceComponent } from '@wv/domains/shared/ui';
import { TickTints } from './tick-tints';

/** The live price at which an instrument is sold or bought, as a button. Each move tints it for a moment. */
@Component({
  selector: 'button[appQuote]',
  imports: [PriceComponent, TranslocoPipe],
  template: `
    <span class="sr-only">{{ 'side_' + side() | transloco }}</span>
    <wv-price [value]="price()" [decimals]="instrument().noOfDecimals" />
  `,
  styleUrl: './quote.css',
})
export class QuoteComponent {
  readonly instrument = input.required<SymbolStoreItem>();
  readonly side = input.required<OrderDirection>();
  protected readonly price = computed(() => getPriceByDirection(this.side(), this.instrument().bidAsk()) || undefined);

  constructor() {
    const cell = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const tints = inject(TickTints);
    let last: { instrument?: SymbolStoreItem; price?: number } = {};
    effect(() => {
      const now = { instrument: this.instrument(), price: this.price() };
      const isMove = now.instrument === last.instrument && last.price && now.price && now.price !== last.price;
      if (isMove) tints.show(cell, (now.price ?? 0) > (last.price ?? 0) ? 'up' : 'down');
      last = now;
    });
  }
}
