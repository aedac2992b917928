import { Component, computed, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { LoyaltyPreviewModeService, isTier, textOfTier } from '@members-area/data-access-loyalty-program';
import { TierMedalComponent, injectRegionalText } from '@members-area/loyalty-ui';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';
import { TierJourney } from './tier-journey';

/** The ladder of tiers: those that the client has reached are filled, and what the highest ones bring can be looked at. */
@Component({
  selector: 'lp-loyalty-journey',
  imports: [ButtonComponent, IconComponent, RouterLink, TierMedalComponent, TranslocoPipe],
  template: `
    <h2>{{ regional('velto_home_yourWvLoyalty') | transloco }}</h2>
    <ol>
      @for (tier of tiers(); track tier.id) {
        <li [class.vip]="tier.isVip" [class.unlocked]="tier.isUnlocked">
          <lp-tier-medal [tier]="tier.name" />
          @if (tier.preview; as preview) {
            <button type="button" (click)="mode.setPreview(preview)">{{ tier.text | transloco }}</button>
          } @else {
            <span>{{ tier.text | transloco }}</span>
          }
          @if (!tier.isUnlocked) {
            <wv-ion-icon name="lock" [size]="16" />
            <span class="sr-only">{{ 'loyalty_locked' | transloco }}</span>
          }
        </li>
      }
    </ol>
    <a wvIonButton size="40" buttonHierarchy="greyVersion" routerLink="/member/loyalty_status/how-it-works">
      {{ 'velto_sub_menu_howItWorks' | transloco }}
    </a>
  `,
  styleUrl: './loyalty-journey.css',
  providers: [TierJourney],
})
export class LoyaltyJourneyComponent {
  private readonly journey = inject(TierJourney);
  protected readonly regional = injectRegionalText();
  protected readonly mode = inject(LoyaltyPreviewModeService);
  protected readonly tiers = computed(() =>
    this.journey.tiers().map((tier) => ({
      ...tier,
      /** What a higher tier brings can be looked at. */
      preview: tier.isVip && !tier.isUnlocked && isTier(tier.name) ? tier.name : undefined,
      text: textOfTier(tier.name),
    })),
  );
}
