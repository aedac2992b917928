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
  private isLong = false;

  write(now: number | undefined): void {
    const { last } = this;
    if (now === last) return;
    this.last = now;
    this.setLong(now);
    this.price.write(now);
    if (last && now) this.tints.show(this.cell, now > last ? 'up' : 'down');
  }

  /** Eight digits take a smaller text, as a Bitcoin above 100,000. */
  private setLong(now = 0): void {
    const decimals = this.price.decimals();
    const isLong = decimals > 6 || now >= 10 ** (7 - decimals);
    if (isLong === this.isLong) return;
    this.isLong = isLong;
    this.cell.classList.toggle('long', isLong);
  }
}
