import { computed, inject } from '@angular/core';
import { signalStore, withProps } from '@ngrx/signals';
import { membersOf } from '@wv/domains/shared/data-access';
import { UserStore } from '@wv/domains/shared/user';
import { type RedeemTab, RedeemWvcApiEndpoints, amountLabels } from '../redemption/redemption-tables';
import { RedemptionStore } from '../redemption/redemption.store';
import { LoyaltyInformationStore } from './loyalty-information.store';

/** What a page has to know on which coins are redeemed, for all its tabs at once. Provided by that page. */
export const RedeemWVCStore = signalStore(
  withProps(() => {
    const [store, information, user] = [new RedemptionStore(), inject(LoyaltyInformationStore), inject(UserStore)];
    const accountsFor = (kind: 'cash' | 'credit') => {
      const { eligibleAccountIds } = information.awards()[kind];
      return user.accounts().filter(({ tradingAccountId }) => eligibleAccountIds.includes(tradingAccountId));
    };
    const accounts = computed(() => ({ credit: accountsFor('credit'), cash: accountsFor('cash') }));
    const read = (tab: Exclude<RedeemTab, 'wvcToMarketplace'>) =>
      computed(() => ({
        accounts: accounts()[RedeemWvcApiEndpoints[tab]],
        /** What a coin brings, in dollars. */
        ratio: information.worthOf(1, RedeemWvcApiEndpoints[tab]),
        amountToReceiveLabel: amountLabels[tab],
      }));
    return {
      ...membersOf(store),
      isVip: information.isVip,
      isElite: information.isElite,
      isCashEligible: information.isCashEligible,
      awards: information.awards,
      hasRealAccounts: user.hasRealAccounts,
      currentAccountReal: user.currentAccountReal,
      accounts,
      wvcToCredit: read('wvcToCredit'),
      wvcToCash: read('wvcToCash'),
      hasEligibleAccounts: computed(() => store.activeTabAccounts().length > 0),
      getTradingAccountId: (id?: number): number => id || store.defaultAccountId() || 0,
    };
  }),
);
