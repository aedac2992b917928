import { computed, inject } from '@angular/core';
import { patchState, signalStore, withComputed, withMethods } from '@ngrx/signals';
import { type Page, type PageStart, withClientState, withPages } from '@wv/domains/shared/data-access';
import { UserStore } from '@wv/domains/shared/user';
import { EMPTY, type Observable, map } from 'rxjs';
import { groupNotificationsByDate } from './date-groups';
import { InboxFeatures } from './inbox-features';
import { type Notification, NotificationCategory, NotificationType } from './notification-records';
import { NotificationsApiService } from './notifications-api.service';

/** In ms: as long as the client can take a deletion back. */
export const TIME_TO_UNDO = 5000;

/** What the client has chosen to see. */
const InboxFilters = signalStore(
  { providedIn: 'root' },
  withClientState({ selectedCategories: [] as readonly NotificationCategory[], unreadOnly: false }),
  withMethods((store) => ({
    choose: (filters: { selectedCategories?: readonly NotificationCategory[]; unreadOnly?: boolean }) =>
      patchState(store, filters),
  })),
);

function fetchPage({ token }: PageStart): Observable<Page<Notification>> {
  const [filters, profileId] = [inject(InboxFilters), inject(UserStore).profileId()];
  if (!profileId) return EMPTY;
  const [api, features] = [inject(NotificationsApiService), inject(InboxFeatures)];
  const isShown = ({ type, category }: Notification) =>
    type !== NotificationType.Unspecified && (category !== NotificationCategory.Promotion || features.hasPromotions());
  if (!features.hasTrading())
    return api.getNotifications(profileId).pipe(map((all) => ({ items: all.filter(isShown), nextToken: null })));
  const options = {
    lastEvaluatedToken: token,
    notificationCategories: filters.selectedCategories(),
    isRead: filters.unreadOnly() ? false : undefined,
  };
  return api.getNotificationsPage(profileId, options).pipe(
    map(({ notifications, lastEvaluatedToken }) => ({
      items: notifications.filter(isShown),
      nextToken: lastEvaluatedToken ?? null,
    })),
  );
}

/** The client's inbox, page by page, and how much of it is unread. */
export const NotificationsStore = signalStore(
  { providedIn: 'root' },
  withClientState({
    unreadCount: 0,
    hasNewNotifications: false,
    /** Of entries that have left the list but not yet the gateway, the latest last. */
    pendingDeletions: [] as readonly { id: string }[],
  }),
  withPages(fetchPage, ({ notificationId }) => notificationId),
  withComputed(({ items, pendingDeletions }) => {
    const notifications = computed(() =>
      items().filter(({ notificationId }) => !pendingDeletions().some(({ id }) => id === notificationId)),
    );
    return {
      notifications,
      pinnedNotifications: computed(() => notifications().filter(({ isPinned }) => isPinned)),
      groupedByDateRangeNotifications: computed(() => groupNotificationsByDate(notifications())),
    };
  }),
  withMethods((store, api = inject(NotificationsApiService), user = inject(UserStore), filters = inject(InboxFilters)) => {
    /** Without a profile there is no inbox to ask for. */
    const ofProfile = <Answer>(request: (profileId: number) => Observable<Answer>): Observable<Answer> => {
      const profileId = user.profileId();
      return profileId ? request(profileId) : EMPTY;
    };
    const change = (id: string, changes: Partial<Notification>) =>
      patchState(store, ({ items }) => ({
        items: items.map((each) => (each.notificationId === id ? { ...each, ...changes } : each)),
      }));
    const keep = (deletion: { id: string }) =>
      patchState(store, ({ pendingDeletions }) => ({ pendingDeletions: pendingDeletions.filter((each) => each !== deletion) }));

    const loadStatus = (): Observable<unknown> =>
      ofProfile((profileId) => api.getNotificationsStatus(profileId)).pipe(
        map(({ data: { unread, pinned } }) =>
          patchState(store, { unreadCount: unread, hasNewNotifications: unread > 0 || pinned > 0 }),
        ),
      );

    return {
      selectedCategories: filters.selectedCategories,
      unreadOnly: filters.unreadOnly,
      loadNotificationsStatus: loadStatus,

      updateSelectedCategories(selectedCategories: readonly NotificationCategory[]): void {
        filters.choose({ selectedCategories });
        store.loadFirstPage();
      },

      setUnreadOnly(unreadOnly: boolean): void {
        filters.choose({ unreadOnly });
        store.loadFirstPage();
      },

      markNotificationAsRead({ notificationId, isRead }: Notification): void {
        if (isRead) return;
        change(notificationId, { isRead: true });
        patchState(store, ({ unreadCount }) => ({ unreadCount: Math.max(0, unreadCount - 1) }));
        ofProfile((profileId) => api.markNotificationsAsRead(profileId, [notificationId])).subscribe({ error: ignore });
      },

      markAllNotificationsAsRead(): void {
        const refresh = () => loadStatus().subscribe({ error: ignore });
        ofProfile((profileId) => api.markAllNotificationsAsRead(profileId)).subscribe({ error: refresh, complete: refresh });
      },

      /** The card changes once the gateway has agreed. */
      togglePinnedStatus({ notificationId, isPinned }: Notification): Observable<unknown> {
        return ofProfile((profileId) => api.togglePinnedStatus(profileId, notificationId, !isPinned)).pipe(
          map(() => change(notificationId, { isPinned: !isPinned })),
        );
      },

      /** Takes the entry off the list at once, and off the gateway unless the client takes it back. `failed` is called after a refusal. */
      deleteNotification({ notificationId: id }: Notification, failed: () => void): void {
        if (store.pendingDeletions().some((each) => each.id === id)) return;
        const deletion = { id };
        patchState(store, ({ pendingDeletions }) => ({ pendingDeletions: [...pendingDeletions, deletion] }));
        setTimeout(() => {
          // Taken back, even if the entry was deleted again since, or the client has left.
          if (!store.pendingDeletions().includes(deletion)) return;
          ofProfile((profileId) => api.deleteNotification(profileId, id)).subscribe({
            complete: () => {
              patchState(store, ({ items }) => ({ items: items.filter(({ notificationId }) => notificationId !== id) }));
              keep(deletion);
            },
            error: () => {
              keep(deletion);
              failed();
            },
          });
        }, TIME_TO_UNDO);
      },

      /** Brings the latest deletion back to its place. */
      undoNotificationDeletion(): void {
        const latest = store.pendingDeletions().at(-1);
        if (latest) keep(latest);
      },
    };
  }),
);

/** It is logged where it arises. */
const ignore = () => undefined;
