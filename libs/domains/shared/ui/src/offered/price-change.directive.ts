import { Directive, input } from '@angular/core';

/** Gives a change the colour of its direction. */
@Directive({
  selector: '[wvPriceChange]',
  host: {
    '[class.text-text-500]': 'number() === 0',
    '[class.text-red-600]': 'number() < 0',
    '[class.text-green-500]': 'number() > 0',
  },
})
export class PriceChangeDirective {
  readonly number = input.required<number>();
}
