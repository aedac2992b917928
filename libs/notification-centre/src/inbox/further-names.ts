// Offered to applications that are built elsewhere; no page here needs these names of the inbox.
import { EnvironmentInjector, type Signal, computed, inject, runInInjectionContext } from '@angular/core';
import { patchState, signalStoreFeature, type, withComputed, withMethods } from '@ngrx/signals';
import { DocumentRequestsStore } from '../requests/document-requests.store';
import { DATE_GROUPS } from './date-groups';
import type { Notification } from './notification-records';

export function withFurtherNames<_>() {
  return signalStoreFeature(
    {
      state: type<{ unreadCount: number; hasNewNotifications: boolean }>(),
      props: type<{ pinnedNotifications: Signal<readonly Notification[]> }>(),
    },
    withComputed(({ pinnedNotifications }, requests = inject(DocumentRequestsStore)) => ({
      groupsKeys: computed(() => DATE_GROUPS),
      pinnedNotificationsCount: computed(() => pinnedNotifications().length),
      sccNotifications: requests.sccNotifications,
    })),
    withMethods((store, injector = inject(EnvironmentInjector)) => ({
      /** Keeps the count fresh, where the application doesn't do so already. */
      async init(): Promise<void> {
        const { pollUnreadNotifications } = await import('./unread-poll');
        runInInjectionContext(injector, pollUnreadNotifications);
      },
      addOneUnreadNotification: (): void =>
        patchState(store, ({ unreadCount }) => ({ unreadCount: unreadCount + 1, hasNewNotifications: true })),
      resetUnreadNotificationsCount: (): void => patchState(store, { unreadCount: 0 }),
    })),
  );
}
