import { Directive, ElementRef, OnChanges, SimpleChanges, inject, input } from '@angular/core';
import { TickTints } from './tick-tints';

/** Tints a cell for a moment whenever its price moves. */
@Directive({ selector: '[appQuote]' })
export class QuoteDirective implements OnChanges {
  readonly value = input<number>();
  private readonly cell = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly tints = inject(TickTints);

  /** An effect of its own for each cell would cost more than all else that a price does here. */
  ngOnChanges({ value }: SimpleChanges): void {
    const [before, now] = [value?.previousValue, value?.currentValue];
    if (before && now) this.tints.show(this.cell, now > before ? 'up' : 'down');
  }
}
