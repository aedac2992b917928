import {
  Component,
  ElementRef,
  type Signal,
  afterRenderEffect,
  computed,
  inject,
  input,
  untracked,
  viewChild,
} from '@angular/core';
import { round } from '@qk/trading-math';
import { PriceComponent, TickTints } from '@wv/domains/shared/ui';
import { writeNumber } from './numbers';

/** What takes the colour of a move for a moment. */
export const PriceFlickering = { Text: 'text', Background: 'background' } as const;
export type PriceFlickering = (typeof PriceFlickering)[keyof typeof PriceFlickering];

const RESTING = 'p-2 rounded-md';
const FLASHES = {
  [PriceFlickering.Background]: { up: 'bg-pricePositive text-white', down: 'bg-priceNegative text-white' },
  [PriceFlickering.Text]: { up: 'text-pricePositive bg-transparent', down: 'text-priceNegative bg-transparent' },
} as const;

/**
 * A figure that is tinted for 200 ms whenever it moves. It writes itself past change detection; with a signal as `priceValue`
 * a tick redraws this figure and wakes no template.
 */
@Component({
  selector: 'common-live-price',
  imports: [PriceComponent],
  template: `
    @if (isPrice()) {
      <wv-price [decimals]="digits()" />
    } @else {
      <span></span>
    }
  `,
  styleUrl: './live-price.css',
})
export class LivePriceComponent {
  readonly priceValue = input<number | null | Signal<number | null | undefined>>();
  /** Stands there in place of the written number. */
  readonly formattedPrice = input<string>();
  /** Shown while there is no price, or a price of 0. */
  readonly closingPrice = input<number | null>();
  /** The least number of decimals. */
  readonly digits = input(2);
  /** A fall counts as a rise, as with a rank. */
  readonly isInverted = input(false);
  readonly flickering = input<PriceFlickering>(PriceFlickering.Background);
  readonly marketIsClosed = input(false);
  readonly staticCssClass = input(RESTING);
  readonly disabled = input(false);

  private readonly price = viewChild(PriceComponent);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly tints = inject(TickTints);
  private last?: number | null;
  private isDrawn = false;
  /** The digits that traders read stand out, unless it is no price: a rank, or a text. */
  protected readonly isPrice = computed(() => !this.formattedPrice() && this.digits() > 0);
  private readonly value = computed(() => {
    const value = this.priceValue();
    return typeof value === 'function' ? value() : value;
  });

  constructor() {
    afterRenderEffect(() => {
      const value = this.value();
      this.write(value);
      untracked(() => this.flash(value));
      this.label.classList.toggle('disabled', this.disabled());
    });
  }

  private write(value: number | null | undefined): void {
    const digits = this.digits();
    const most = Math.max(digits, 3);
    const given = value || this.closingPrice() || value;
    const shown = typeof given === 'number' ? round(given, most) : undefined;
    const text = this.formattedPrice() || writeNumber(shown, `1.${digits}-${most}`);
    const price = this.price();
    if (price) price.write(shown, text.split('.')[1]?.length ?? 0);
    else if (this.label.textContent !== text) this.label.textContent = text;
  }

  private get label(): HTMLElement {
    return this.host.firstElementChild as HTMLElement;
  }

  private flash(now: number | null | undefined): void {
    const { last, label } = this;
    const dress = (classes: string) => {
      label.className = `${classes} ${this.staticCssClass()}${this.disabled() ? ' disabled' : ''}`;
    };
    if (!this.isDrawn || now === last) {
      if (!this.isDrawn) dress(RESTING);
      [this.isDrawn, this.last] = [true, now];
      return;
    }
    this.last = now;
    const change = (Number(now) - Number(last ?? NaN)) * (this.isInverted() ? -1 : 1);
    const tick = change > 0 ? 'up' : change < 0 ? 'down' : 'even';
    const flash = tick === 'even' ? (this.marketIsClosed() ? '' : RESTING) : FLASHES[this.flickering()][tick];
    const settled = { up: 'text-pricePositive', down: 'text-priceNegative', even: 'text-primary' }[tick];
    dress(flash);
    this.tints.show(label, tick, () => dress(settled));
  }
}
