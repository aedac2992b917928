import { inject } from '@angular/core';
import { patchState, signalStoreFeature, withMethods } from '@ngrx/signals';
import { Commands } from '@wv/core/data-access';
import { activeAccount, withClientState } from '@wv/domains/shared/data-access';
import { injectUserStore } from '@wv/tokens/user';

/**
 * Tells what `TradingDesk` is doing for the active account. Applications that are built elsewhere and send requests of their own
 * say so with `setActivity`.
 */
export const withActivity = () =>
  signalStoreFeature(
    withClientState({ activitiesElsewhere: [] as readonly string[] }, activeAccount),
    withMethods((store, commands = inject(Commands), { tradingAccountId } = injectUserStore()) => ({
      /** Reactive. @param activity As "closing position 7", or "closing position" for any of them. */
      isBusy: (activity: string): boolean =>
        commands.isAnyRunning(`${tradingAccountId()} ${activity}`) ||
        store.activitiesElsewhere().some((each) => `${each} `.startsWith(`${activity} `)),
      setActivity: (activity: string, isBusy: boolean): void =>
        patchState(store, ({ activitiesElsewhere }) => {
          const others = activitiesElsewhere.filter((each) => each !== activity);
          return { activitiesElsewhere: isBusy ? [...others, activity] : others };
        }),
    })),
  );
