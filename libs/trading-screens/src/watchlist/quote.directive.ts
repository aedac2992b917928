import { Directive, ElementRef, inject, input } from '@angular/core';
import { PriceComponent, TickTints } from '@wv/domains/shared/ui';

/** A cell with one side of the price, tinted for a moment whenever that moves. */
@Directive({ selector: '[appQuote]' })
export class QuoteDirective {
  readonly appQuote = input.required<'bid' | 'ask'>();
  private readonly cell = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly price = inject(PriceComponent);
  private readonly tints = inject(TickTints);
  private last?: number;

  write(now: number | undefined): void {
    const { last } = this;
    if (now === last) return;
    this.last = now;
    this.price.write(now);
    if (last && now) this.tints.show(this.cell, now > last ? 'up' : 'down');
  }
}
