import { Component, input, output } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { PriceTextPipe } from '../figures/price-text.pipe';

/** A target in a table: its price, or the way to set one. */
@Component({
  selector: 'app-target-price',
  imports: [PriceTextPipe, TranslocoPipe],
  template: `
    <button type="button" [class.unset]="!price()" (click)="pressed.emit()">
      @if (price()) {
        <span class="num">{{ price() | priceText: symbol() }}</span>
      } @else {
        {{ 'list_set' | transloco }}
      }
    </button>
  `,
  styles: `
    .unset {
      color: var(--text-brand);
      font-weight: 500;
    }
    @media (hover: hover) {
      button:hover {
        text-decoration: underline;
        text-underline-offset: 3px;
      }
    }
  `,
})
export class TargetPriceComponent {
  readonly price = input.required<number | null>();
  readonly symbol = input.required<string>();
  readonly pressed = output();
}
