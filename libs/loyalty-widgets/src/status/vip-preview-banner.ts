import { Component, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import {
  LP_BASE_CURRENCY,
  LP_ORDERED_TIERS,
  LoyaltyPreviewModeService,
  LoyaltyStore,
  TIER_TRANSLATION_KEY,
  Tier,
} from '@members-area/data-access-loyalty-program';
import { NumberAbbreviationPipe, TierMedalComponent } from '@members-area/loyalty-ui';
import { IconComponent } from '@wv/design-system/icon';
import { MoneyPipe } from '@wv/domains/shared/ui';

/** The trading volume needed for the tier that the client is looking at, and its place among the others. */
@Component({
  selector: 'lp-vip-preview-banner',
  imports: [IconComponent, MoneyPipe, NumberAbbreviationPipe, TierMedalComponent, TranslocoPipe],
  template: `
    <p>
      <strong class="num">{{ volumeOf(mode.preview()) | numberAbbreviation: 'noDecimals' }}</strong>
      {{ 'velto_elite_earnWVCoins' | transloco }}
    </p>
    <ol>
      @for (tier of tiers; track tier) {
        @let isShown = tier === mode.preview();
        <li
          [class.shown]="isShown"
          [attr.aria-current]="isShown || null"
          [style.--tier-tone]="'var(--tier-' + tier.toLowerCase() + ')'"
        >
          <lp-tier-medal [tier]="tier" [size]="isShown ? 32 : 24" />
          @if (isShown) {
            <i><wv-ion-icon name="check" [size]="14" /></i>
          }
          @if (tier === elite && !isShown) {
            <span>
              <b class="num">+{{ inMillions(tier) | money: currency : 0 }}M</b>
              {{ names[tier] | transloco }}
            </span>
          } @else {
            <span class="sr-only">{{ names[tier] | transloco }}</span>
          }
        </li>
      }
    </ol>
  `,
  styleUrl: './vip-preview-banner.css',
})
export class VipPreviewBannerComponent {
  protected readonly mode = inject(LoyaltyPreviewModeService);
  protected readonly tiers = LP_ORDERED_TIERS;
  protected readonly names = TIER_TRANSLATION_KEY;
  protected readonly elite = Tier.Elite;
  protected readonly currency = LP_BASE_CURRENCY;
  private readonly volumes = inject(LoyaltyStore).tiers;

  /** As the ladder writes it, also beyond a thousand of them. */
  protected inMillions(tier: Tier): number {
    return (this.volumeOf(tier) ?? 0) / 1e6;
  }

  protected volumeOf(tier?: Tier): number | undefined {
    return this.volumes().find(({ name }) => name === tier)?.minTradingVolume;
  }
}
