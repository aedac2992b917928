import { Component, input } from '@angular/core';
import { LivePriceComponent } from '@wv/social-trading/ui/figures';

/** A rank that moves: it turns green for a moment when it gets better. */
@Component({
  selector: 'st-live-rank',
  imports: [LivePriceComponent],
  template: `<common-live-price
    flickering="text"
    staticCssClass="p-0.5 rounded font-medium text-base-white"
    [digits]="0"
    [isInverted]="true"
    [priceValue]="rank()"
  />`,
})
export class LiveRankComponent {
  readonly rank = input<number | null>();
}
