import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { getAssetsPath } from '@wv/core/util';
import { WvcValueFormatPipe } from './figures';

/** What something costs in coins. */
@Component({
  selector: 'lp-coin-price',
  imports: [TranslocoPipe, WvcValueFormatPipe],
  template: `
    <img width="20" height="20" alt="" [src]="coin" />
    <span class="num">{{ price() | wvcValueFormat }} {{ 'velto_redeemNow_wvc' | transloco }}</span>
  `,
  styles: `
    :host {
      display: inline-flex;
      align-items: center;
      gap: var(--spacing-sm);
      font: 600 var(--type-sm);
      white-space: nowrap;
    }
  `,
})
export class CoinPriceComponent {
  readonly price = input.required<number>();
  protected readonly coin = getAssetsPath('loyalty-program/icons/wvc-coin.webp', 'host');
}
