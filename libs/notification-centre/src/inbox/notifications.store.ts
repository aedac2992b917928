import { computed, inject } from '@angular/core';
import { patchState, signalStore, withComputed, withFeature, withMethods } from '@ngrx/signals';
import { withClientState, withPages } from '@wv/domains/shared/data-access';
import { type Observable, map } from 'rxjs';
import { groupNotificationsByDate } from './date-groups';
import { type InboxFilters, fetchNotifications } from './fetch-notifications';
import { injectForProfile } from './for-profile';
import type { Notification, NotificationCategory } from './notification-records';
import { NotificationsApiService } from './notifications-api.service';
import { withDeletions } from './with-deletions';

const everything: InboxFilters = { selectedCategories: [], unreadOnly: false };

/** The client's inbox, page by page, and how much of it is unread. */
export const NotificationsStore = signalStore(
  { providedIn: 'root' },
  withClientState({ ...everything, unreadCount: 0, hasNewNotifications: false }),
  withFeature(({ selectedCategories, unreadOnly }) =>
    withPages(
      (start) => fetchNotifications(start, { selectedCategories: selectedCategories(), unreadOnly: unreadOnly() }),
      ({ notificationId }) => notificationId,
    ),
  ),
  withDeletions(),
  withComputed(({ notifications }) => ({
    pinnedNotifications: computed(() => notifications().filter(({ isPinned }) => isPinned)),
    groupedByDateRangeNotifications: computed(() => groupNotificationsByDate(notifications())),
  })),
  withMethods((store, api = inject(NotificationsApiService), forProfile = injectForProfile()) => {
    const choose = (filters: Partial<InboxFilters>): void => {
      patchState(store, filters);
      store.loadFirstPage();
    };
    const change = (id: string, changes: Partial<Notification>) =>
      patchState(store, ({ items }) => ({
        items: items.map((each) => (each.notificationId === id ? { ...each, ...changes } : each)),
      }));
    const loadNotificationsStatus = (): Observable<unknown> =>
      forProfile((id) => api.getNotificationsStatus(id)).pipe(
        map(({ data: { unread, pinned } }) =>
          patchState(store, { unreadCount: unread, hasNewNotifications: unread > 0 || pinned > 0 }),
        ),
      );

    return {
      loadNotificationsStatus,
      updateSelectedCategories: (selectedCategories: readonly NotificationCategory[]): void => choose({ selectedCategories }),
      setUnreadOnly: (unreadOnly: boolean): void => choose({ unreadOnly }),

      markNotificationAsRead({ notificationId, isRead }: Notification): void {
        if (isRead) return;
        change(notificationId, { isRead: true });
        patchState(store, ({ unreadCount }) => ({ unreadCount: Math.max(0, unreadCount - 1) }));
        forProfile((id) => api.markNotificationsAsRead(id, [notificationId])).subscribe({ error: ignore });
      },

      markAllNotificationsAsRead(): void {
        const refresh = () => loadNotificationsStatus().subscribe({ error: ignore });
        forProfile((id) => api.markAllNotificationsAsRead(id)).subscribe({ error: refresh, complete: refresh });
      },

      /** The card changes once the gateway has agreed. */
      togglePinnedStatus({ notificationId, isPinned }: Notification): Observable<unknown> {
        return forProfile((id) => api.togglePinnedStatus(id, notificationId, !isPinned)).pipe(
          map(() => change(notificationId, { isPinned: !isPinned })),
        );
      },
    };
  }),
);

/** It is logged where it arises. */
const ignore = () => undefined;
