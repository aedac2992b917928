import { computed, inject } from '@angular/core';
import { patchState, signalStore, withComputed, withMethods } from '@ngrx/signals';
import { injectClientQueue, withClientState, withLoad } from '@wv/domains/shared/data-access';
import { EMPTY, type Observable, catchError, concat, defer, tap } from 'rxjs';
import { AdvancedNotificationsSettingsApiService } from './advanced-notifications-settings-api.service';
import { type NotificationsDeliveryChannel, noSettings } from './preference-records';

export interface PreferenceSwitch {
  id: string;
  enabled?: boolean;
}

/** What the client wants to hear about, by category, type and channel. */
export const PreferencesStore = signalStore(
  { providedIn: 'root' },
  // By the id of a switch: what the client has chosen since the tree was read.
  withClientState({ choices: {} as Readonly<Record<string, { isEnabled: boolean }>> }),
  withLoad(noSettings, () => inject(AdvancedNotificationsSettingsApiService).getNotificationsSettings()),
  withComputed(({ choices }) => ({
    isOn: computed(
      () =>
        ({ id, enabled }: PreferenceSwitch): boolean =>
          choices()[id]?.isEnabled ?? enabled ?? false,
    ),
  })),
  withMethods((store, api = inject(AdvancedNotificationsSettingsApiService), queue = injectClientQueue()) => {
    let latest: Observable<unknown> | undefined;

    /** The switch turns at once. After the last of several changes the gateway is asked what holds now. */
    const choose = (id: string, isEnabled: boolean, request: Observable<unknown>, failed: () => void): void => {
      latest = request;
      const choice = { isEnabled };
      patchState(store, ({ choices }) => ({ choices: { ...choices, [id]: choice } }));
      const turnBack = () => {
        const { [id]: current, ...others } = store.choices();
        if (current === choice) patchState(store, { choices: others });
        failed();
        return EMPTY;
      };
      const forgetChoices = () => latest === request && patchState(store, { choices: {} });
      const readAgain = defer(() => (latest === request ? store.reloadStream().pipe(tap(forgetChoices)) : EMPTY));
      queue(concat(request.pipe(catchError(turnBack)), readAgain));
    };

    return {
      fetchSettings: store.reload,
      toggleCategorySetting(id: string, isEnabled: boolean, failed: () => void): void {
        choose(id, isEnabled, api.updateCategoryPreferences(id, isEnabled), failed);
      },

      toggleCommunicationChannel({ id: channelId }: NotificationsDeliveryChannel, isEnabled: boolean, failed: () => void): void {
        for (const { id: categoryId, types } of store.categories()) {
          const type = types.find(({ channels }) => channels.some(({ id }) => id === channelId));
          if (!type) continue;
          const request = api.updateSubcategoryChannelPreferences({ categoryId, subcategoryId: type.id, channelId }, isEnabled);
          return choose(channelId, isEnabled, request, failed);
        }
      },
    };
  }),
);
