import { Directive, ElementRef, inject, input, linkedSignal } from '@angular/core';

/**
 * The live price that a button names. It stands still while the button has the focus: screen readers read out each change of a
 * name, and would never stop.
 */
@Directive({ selector: 'button[appSteadyPrice]', exportAs: 'steadyPrice' })
export class SteadyPriceDirective {
  /** As it is written; empty while there is none. */
  readonly appSteadyPrice = input.required<string>();
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly price = linkedSignal<string, string>({
    source: this.appSteadyPrice,
    computation: (price, previous) => (document.activeElement === this.host && price && previous?.value) || price,
  });
}
