import { Component, computed, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { LoyaltyStore, textOfTier } from '@members-area/data-access-loyalty-program';
import { WvcValueFormatPipe, plateOf } from '@members-area/loyalty-ui';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';
import { PanelPageDirective } from '@wv/domains/shared/ui-features/sidebar';
import { injectRedemptionObstacle } from '../coins/redemption-obstacle';
import { ProgrammeStateComponent } from '../programme/programme-state';

/** The client's tier and what they can spend, on the tier's metal. */
@Component({
  selector: 'lp-marketplace-loyalty-information-widget',
  imports: [ButtonComponent, IconComponent, PanelPageDirective, ProgrammeStateComponent, TranslocoPipe, WvcValueFormatPipe],
  template: `
    @if (information.isLoaded()) {
      <section class="plate" [style.background]="plate()">
        <wv-ion-icon class="engraved" name="vip-diamond" [size]="180" />
        <h2>{{ 'velto_home_currentStatus' | transloco }}</h2>
        <strong>{{ tier() | transloco }}</strong>
        <p>
          {{ 'velto_home_balance' | transloco }}
          <span class="num">{{ information.wvcBalance() | wvcValueFormat }} {{ 'velto_redeemNow_wvc' | transloco }}</span>
        </p>
        <button wvIonButton type="button" size="40" [disabled]="!!obstacle()" [wvPanelPage]="redeem">
          {{ 'marketplace_redeem' | transloco }}
        </button>
        @if (obstacle(); as reason) {
          <small>{{ reason }}</small>
        }
      </section>
    } @else {
      <lp-programme-state [cards]="1" />
    }
  `,
  styleUrls: ['../status/plate.css', './coins-to-spend.css'],
})
export class MarketplaceLoyaltyInformationWidgetComponent {
  protected readonly information = inject(LoyaltyStore);
  protected readonly obstacle = injectRedemptionObstacle();
  protected readonly plate = computed(() => plateOf(this.information.currentTierName()));
  protected readonly tier = computed(() => textOfTier(this.information.currentTierName()));
  protected readonly redeem = () => import('../coins/redeem.page').then((page) => page.RedeemWVCComponent);
}
