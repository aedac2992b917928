import { Component, ElementRef, computed, inject, input } from '@angular/core';
import { writeFixed } from './fixed';

export interface PriceParts {
  lead: string;
  /** The two digits that traders read. */
  pips: string;
  /** The raised rest: the fraction of a pip. */
  fraction: string;
}

/** With an odd number of decimals the last digit is the fraction of a pip; with an even one the last two are the pips. */
export function partsOfPrice(price: number, decimals: number): PriceParts {
  const text = writeFixed(price, decimals);
  const end = text.length - (decimals % 2);
  const isBeforePoint = decimals === 1;
  // 5,471.6 has its pips before the point, which then belongs to the fraction.
  const stop = isBeforePoint ? end - 1 : end;
  return {
    lead: text.slice(0, Math.max(0, stop - 2)),
    pips: text.slice(Math.max(0, stop - 2), stop),
    fraction: text.slice(stop),
  };
}

/** Only a changed text costs a layout. */
function replace(text: Text, part: string): void {
  if (text.data !== part) text.data = part;
}

const unknown: PriceParts = { lead: '–', pips: '', fraction: '' };

/** A price with its pips large, read left to right in every language; `wvPrice` where a cell or button holds nothing else. */
@Component({
  selector: 'wv-price, [wvPrice]',
  template: `{{ parts().lead }}<b>{{ parts().pips }}</b
    ><i>{{ parts().fraction }}</i>`,
  styleUrl: './price.css',
})
export class PriceComponent {
  readonly value = input<number>();
  readonly decimals = input.required<number>();
  protected readonly parts = computed(() => {
    const price = this.value();
    return price === undefined ? unknown : partsOfPrice(price, this.decimals());
  });
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private texts?: Text[];

  /** Writes a price past change detection, for long lists that move many times a second. `value` stays unbound there. */
  write(price: number | undefined, decimals = this.decimals()): void {
    const { lead, pips, fraction } = price === undefined ? unknown : partsOfPrice(price, decimals);
    const [first, second, third] = (this.texts ??= Array.from(this.host.childNodes, (node) => (node.firstChild ?? node) as Text));
    replace(first, lead);
    replace(second, pips);
    replace(third, fraction);
  }
}
