import { Component, ElementRef, OnChanges, SimpleChanges, inject, input } from '@angular/core';
import { PriceComponent } from '@wv/domains/shared/ui';
import { TickTints } from './tick-tints';

/** The live price at which an instrument is sold or bought, as a button. Each move tints it for a moment. */
@Component({
  selector: 'button[appQuote]',
  imports: [PriceComponent],
  template: '<wv-price [value]="price()" [decimals]="decimals()" />',
  styleUrl: './quote.css',
})
export class QuoteComponent implements OnChanges {
  readonly price = input<number>();
  readonly decimals = input.required<number>();
  private readonly cell = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly tints = inject(TickTints);

  /** An effect of its own for each cell would cost more than all else that a price does here. */
  ngOnChanges({ price }: SimpleChanges): void {
    const [before, now] = [price?.previousValue, price?.currentValue];
    if (before && now) this.tints.show(this.cell, now > before ? 'up' : 'down');
  }
}
