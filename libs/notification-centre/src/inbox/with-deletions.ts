import { computed, effect, inject } from '@angular/core';
import { patchState, signalStoreFeature, type, withComputed, withHooks, withMethods } from '@ngrx/signals';
import { isNotFound } from '@wv/core/data-access';
import { parseStored } from '@wv/core/util';
import { withClientState } from '@wv/domains/shared/data-access';
import { catchError, filter, first, fromEvent, of, race, switchMap, throwError, timer } from 'rxjs';
import * as z from 'zod/mini';
import type { Notification } from './notification-records';
import { injectForProfile } from './for-profile';
import { NotificationsApiService } from './notifications-api.service';

/** In ms: as long as the client can take a deletion back. */
export const TIME_TO_UNDO = 5000;

/** Where this tab notes them until the gateway has answered: what a page sends while it goes may get lost. */
const STORED = 'deleted-notifications';
const storedSchema = z.array(z.string());

/** An object of its own each time: an entry may be deleted, brought back and deleted again. */
export interface Deletion {
  id: string;
}

/** A deleted entry leaves the list at once, and the gateway when the client can no longer take the deletion back. */
export function withDeletions<_>() {
  return signalStoreFeature(
    { state: type<{ items: readonly Notification[] }>() },
    withClientState({
      /** The latest last. */
      pendingDeletions: [] as readonly Deletion[],
    }),
    withComputed(({ items, pendingDeletions }) => ({
      notifications: computed(() => {
        const deleted = new Set(pendingDeletions().map(({ id }) => id));
        return items().filter(({ notificationId }) => !deleted.has(notificationId));
      }),
    })),
    withMethods((store, api = inject(NotificationsApiService), forProfile = injectForProfile()) => {
      const forget = (deletion: Deletion) =>
        patchState(store, ({ pendingDeletions }) => ({ pendingDeletions: pendingDeletions.filter((each) => each !== deletion) }));
      const removeFromList = (id: string) =>
        patchState(store, ({ items }) => ({ items: items.filter(({ notificationId }) => notificationId !== id) }));

      return {
        /** `failed` is called if the gateway refuses: the entry is back in its place then. */
        deleteNotification({ notificationId: id }: Pick<Notification, 'notificationId'>, failed: () => void): void {
          if (store.pendingDeletions().some((each) => each.id === id)) return;
          const deletion = { id };
          patchState(store, ({ pendingDeletions }) => ({ pendingDeletions: [...pendingDeletions, deletion] }));
          // Clients who leave the page can't take it back any more.
          race(timer(TIME_TO_UNDO), fromEvent(window, 'pagehide'))
            .pipe(
              first(),
              filter(() => store.pendingDeletions().includes(deletion)), // else taken back, or the client has left
              switchMap(() => forProfile((profileId) => api.deleteNotification(profileId, id))),
              // Another tab was faster, or the answer to an earlier try got lost.
              catchError((error) => (isNotFound(error) ? of(null) : throwError(() => error))),
            )
            .subscribe({
              next: () => {
                removeFromList(id);
                forget(deletion);
              },
              error: () => {
                forget(deletion);
                failed();
              },
            });
        },

        /** Brings the latest deletion back to its place. */
        undoNotificationDeletion(): void {
          const latest = store.pendingDeletions().at(-1);
          if (latest) forget(latest);
        },
      };
    }),
    withHooks({
      onInit({ deleteNotification, pendingDeletions }) {
        const left = z.safeParse(storedSchema, parseStored(sessionStorage.getItem(STORED))).data ?? [];
        for (const notificationId of left) deleteNotification({ notificationId }, () => undefined);
        effect(() => sessionStorage.setItem(STORED, JSON.stringify(pendingDeletions().map(({ id }) => id))));
      },
    }),
  );
}
