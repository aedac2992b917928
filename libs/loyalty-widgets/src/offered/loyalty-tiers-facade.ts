import { Service, computed, inject } from '@angular/core';
import { LP_ICONS_ROOT, LoyaltyInformationStore } from '@members-area/data-access-loyalty-program';
import { BreakpointsService } from '@wv/design-system/breakpoints';
import { TierJourney } from '../status/tier-journey';

/** The client's tier among all others, for widgets that draw it themselves. Provided by the widget around them. */
@Service({ autoProvided: false })
export class LoyaltyTiersFacade {
  private readonly information = inject(LoyaltyInformationStore);
  private readonly journey = new TierJourney();

  readonly isDesktop = inject(BreakpointsService).isDesktopWeb;
  readonly isGold = this.information.isGold;
  readonly isPlatinum = this.information.isPlatinum;
  readonly isElite = this.information.isElite;
  readonly isVip = this.information.isVip;
  readonly currentTierName = this.information.currentTierName;
  readonly currentTierIcon = this.information.currentTierIcon;
  readonly currentTierMinTradingVolume = this.information.currentTierMinTradingVolume;
  readonly currentTradingVolume = this.information.currentTradingVolume;
  readonly targetTradingVolume = this.information.targetTradingVolume;
  readonly nextTierName = this.information.nextTierName;
  readonly nextTierIcon = this.information.nextTierIcon;
  readonly prevTierName = this.information.prevTierName;
  readonly prevTierIcon = this.information.prevTierIcon;
  readonly isLoading = this.information.isLoading;
  readonly translationSuffix = this.information.translationSuffix;
  /** Empty for none. */
  readonly error = computed(() => this.information.error() ?? '');

  readonly tiers = computed(() =>
    this.journey.tiers().map((tier) => ({ ...tier, iconName: `${LP_ICONS_ROOT}/${tier.name.toLowerCase()}` })),
  );
  readonly basicTiers = computed(() => this.tiers().filter(({ isVip }) => !isVip));
  readonly vipTiers = computed(() => this.tiers().filter(({ isVip }) => isVip));
}
