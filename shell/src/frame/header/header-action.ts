import type { Type } from '@angular/core';

/** A button at the end of the header that opens a page in the side panel. */
export interface HeaderAction {
  name: string;
  /** The key of its text. */
  text: string;
  /** An animated drawing; without one, the client's initials. */
  icon?: string;
  page: () => Promise<Type<unknown>>;
}

export const HEADER_ACTIONS: readonly HeaderAction[] = [
  { name: 'profile', text: 'header_profile', page: () => import('../panel/profile.page').then((page) => page.ProfilePage) },
];
