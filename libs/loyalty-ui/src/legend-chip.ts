import { Component, computed, input } from '@angular/core';
import { WvcValueFormatPipe } from './figures';

/** Of coins that the client earned or still has, that they redeemed, and that expired: the same in rings, bars and legends. */
export const COIN_COLOURS = ['var(--component-button-primary-bg)', 'rgb(var(--brand-color-400))', 'rgb(var(--red-400))'] as const;

/** Names one colour of a chart. */
@Component({
  selector: 'lp-legend-chip',
  imports: [WvcValueFormatPipe],
  template: `
    <i [style.background]="colour()"></i>
    <span>{{ label() }}</span>
    @if (value() !== undefined) {
      <b class="num">{{ value() | wvcValueFormat }}</b>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--spacing-md);
      font: 500 var(--type-sm);
    }
    i {
      flex: none;
      inline-size: var(--spacing-md);
      block-size: var(--spacing-md);
      border-radius: 50%;
      forced-color-adjust: none;
    }
    span {
      flex: 1;
    }
    b {
      font-weight: 600;
    }
  `,
})
export class LegendChipComponent {
  /** The place of its colour in `COIN_COLOURS`. */
  readonly index = input.required<number>();
  /** Already translated. */
  readonly label = input.required<string>();
  readonly value = input<number>();
  protected readonly colour = computed(() => COIN_COLOURS[this.index()]);
}
