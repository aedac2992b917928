import { computed, inject } from '@angular/core';
import { patchState, signalStore, withComputed, withMethods } from '@ngrx/signals';
import { withLoad } from '@wv/domains/shared/data-access';
import { map } from 'rxjs';
import { BASE_CURRENCY } from './refer-a-friend.store';
import { ReferAFriendApiService } from './refer-a-friend-api.service';
import { type HistoryEntry, StatusTypes } from './referral-records';

export const statusOf = ({ mConnection }: HistoryEntry): StatusTypes | undefined =>
  Object.values(StatusTypes).find((status) => status === mConnection.mStatus.toLowerCase());

/** The friends of one period, and what they have brought. */
export const ReferralHistoryStore = signalStore(
  withLoad({ history: [] as readonly HistoryEntry[], firstDay: '', lastDay: '' }, ({ firstDay, lastDay }) =>
    inject(ReferAFriendApiService)
      .getHistory(firstDay(), lastDay())
      .pipe(map((history) => ({ history }))),
  ),
  withComputed(({ history }) => ({
    /** One sum for each currency: they can't be added up. */
    earnedAmounts: computed(() => {
      const sums = new Map<string, number>();
      for (const { mReward } of history()) {
        const money = mReward.value.mAmount?.mMoney;
        if (money) sums.set(money.mCurrency, (sums.get(money.mCurrency) ?? 0) + money.mAmount);
      }
      if (!sums.size) sums.set(BASE_CURRENCY, 0);
      return [...sums].map(([currency, amount]) => ({ currency, amount }));
    }),
    referralsCounts: computed(() => {
      const counts = { successful: 0, pending: 0, expired: 0, ineligible: 0 };
      for (const status of history().map(statusOf)) if (status) counts[status]++;
      return counts;
    }),
  })),
  withMethods((store) => ({
    /** Both days as "yyyy-MM-dd". */
    fetchHistoryData(firstDay: string, lastDay: string): void {
      store._empty(); // another period's friends and sums
      patchState(store, { firstDay, lastDay });
      store.load();
    },
  })),
);
