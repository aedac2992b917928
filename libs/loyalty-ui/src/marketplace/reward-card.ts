import { Component, input, output } from '@angular/core';
import type { MarketplaceItemPreview } from '@members-area/data-access-loyalty-program';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';
import { CoinPriceComponent } from '../coin-price';
import { BenefitArtComponent } from '../details/art';
import { TierMedalComponent } from '../tier-medal';

/** A reward of the marketplace, with its price. */
@Component({
  selector: 'lp-marketplace-reward-card',
  imports: [BenefitArtComponent, ButtonComponent, CoinPriceComponent, IconComponent, TierMedalComponent],
  template: `
    @let item = data();
    <lp-benefit-art [isReward]="true" [picture]="item.imageUri">
      <lp-tier-medal [tier]="item.tier" [size]="32" />
      @if (item.disabled) {
        <i><wv-ion-icon name="lock" [size]="16" /></i>
      }
    </lp-benefit-art>
    <div>
      @if (item.price; as price) {
        <lp-coin-price [price]="price" />
      }
      @if (hasHeadingAbove()) {
        <h3>{{ item.title }}</h3>
      } @else {
        <h2>{{ item.title }}</h2>
      }
      @if (item.description; as description) {
        <p>{{ description }}</p>
      }
      @if (item.disabled && item.disabledReason) {
        <small>{{ item.disabledReason }}</small>
      }
      <button
        wvIonButton
        type="button"
        class="on-whole-card"
        size="48"
        [attr.aria-label]="item.buttonLabel + ': ' + item.title"
        [disabled]="item.disabled"
        (click)="clicked.emit()"
      >
        {{ item.buttonLabel }}
      </button>
    </div>
  `,
  styleUrls: ['./card.css', './reward-card.css'],
})
export class MarketplaceRewardCardComponent {
  readonly data = input.required<MarketplaceItemPreview>();
  /** Besides that of the page. */
  readonly hasHeadingAbove = input(true);
  readonly clicked = output();
}
