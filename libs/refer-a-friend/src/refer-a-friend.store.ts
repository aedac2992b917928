import { computed, inject } from '@angular/core';
import { patchState, signalStore, withComputed, withMethods, withState } from '@ngrx/signals';
import { withLoad } from '@wv/domains/shared/data-access';
import { formatMoney, writeDigits } from '@wv/domains/shared/ui';
import { map } from 'rxjs';
import { ReferAFriendApiService } from './refer-a-friend-api.service';
import { createReferralLink } from './referral-link';
import type { RefStatus } from './referral-records';

export const BASE_CURRENCY = 'USD';

export const TabKey = { Home: 'home', History: 'history' } as const;
export type TabKey = (typeof TabKey)[keyof typeof TabKey];

/** What the client can earn and has earned by inviting friends. It lives as long as the page. */
export const ReferAFriendStore = signalStore(
  withState({ activeTabKey: TabKey.Home as TabKey }),
  withLoad({ participant: null as RefStatus | null }, () =>
    inject(ReferAFriendApiService)
      .getParticipant()
      .pipe(map(({ refStatus }) => ({ participant: refStatus }))),
  ),
  withComputed(({ participant }) => ({
    referralLink: computed(() => {
      const token = participant()?.token;
      return createReferralLink(token?.applicationDomain, token?.value);
    }),
    /** The key of the gateway's own text for an invitation; empty if it has none. */
    inviteTranslationKey: computed(() => participant()?.token.localizedMessage ?? ''),
    currencyCode: computed(() => participant()?.packages.value?.limit.money.currency ?? BASE_CURRENCY),
    /** For one friend who trades. */
    rewardAmount: computed(() => participant()?.packages.value?.packages.at(0)?.amount),
    /** What has to be traded for it. */
    requiredLots: computed(() => {
      const lots = participant()?.requiredLots;
      return lots ? writeDigits(lots, '1.2-2') : '';
    }),
    totals: computed(() => participant()?.totals),
  })),
  withComputed(({ rewardAmount, currencyCode }) => ({
    /** Written as money, without decimals that say nothing; empty as long as no reward is set. */
    reward: computed(() => {
      const amount = rewardAmount();
      return amount === undefined ? '' : formatMoney(amount, currencyCode(), 'short');
    }),
  })),
  withMethods((store) => ({
    fetchParticipantData: store.reload,
    setActiveTabKey: (activeTabKey: TabKey): void => patchState(store, { activeTabKey }),
  })),
);
