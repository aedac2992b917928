// Offered to applications that are built elsewhere; no page here needs these names of the programme's record.
import { type Signal, computed } from '@angular/core';
import { patchState, signalStoreFeature, type, withComputed, withMethods } from '@ngrx/signals';
import type { Loading, Phase } from '@wv/domains/shared/data-access';
import type { LoyaltyInformation } from './loyalty-records';
import { LP_BASE_CURRENCY, LP_ICONS_ROOT, Tier } from './tiers';

interface Standing {
  phase: Signal<Phase>;
  currentTierName: Signal<string>;
  nextTierName: Signal<Tier | undefined>;
  prevTierName: Signal<Tier | undefined>;
}

/** Where a tier's icon lies, without scale and ending; an empty text for no tier. */
const iconOf = (tier = '') => tier && `${LP_ICONS_ROOT}/${tier.toLowerCase()}`;

/** @param initial What the store holds before the first answer. */
export function withFurtherNames<_>(initial: LoyaltyInformation) {
  return signalStoreFeature(
    { state: type<LoyaltyInformation & Loading>(), props: type<Standing>() },
    withComputed(({ coinStatistics, transactions, currentTierName, nextTierName, prevTierName, isLoaded, phase }) => {
      const isOn = (tier: Tier) => computed(() => currentTierName() === tier);
      return {
        isInitialized: computed(() => isLoaded() || phase() === 'failed'),
        transactionHistory: transactions,
        wvcHistory: computed(() => coinStatistics().daily),
        iconsRoot: computed(() => LP_ICONS_ROOT),
        baseCurrency: computed(() => LP_BASE_CURRENCY),
        isBronze: isOn(Tier.Bronze),
        isSilver: isOn(Tier.Silver),
        isGold: isOn(Tier.Gold),
        isPlatinum: isOn(Tier.Platinum),
        isElite: isOn(Tier.Elite),
        currentTierIcon: computed(() => iconOf(currentTierName())),
        nextTierIcon: computed(() => iconOf(nextTierName())),
        prevTierIcon: computed(() => iconOf(prevTierName())),
      };
    }),
    withMethods((store) => ({
      reset: (): void => patchState(store, initial, { isLoading: false, isLoaded: false, error: null }),
    })),
  );
}
