import { type Signal, inject } from '@angular/core';
import { InboxStore, pollUnreadNotifications } from '@members-area/notification-centre';

/** Loaded once the page has nothing else to load. Needs an injection context. */
export function followUnread(): Signal<boolean> {
  pollUnreadNotifications();
  return inject(InboxStore).hasNewNotifications;
}
