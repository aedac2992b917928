import { PANEL_PATHS, type PanelPath } from '@wv/core/config';

/** A button at the end of the header that opens a page in the side panel. */
export interface HeaderAction {
  name: string;
  /** The key of its text. */
  text: string;
  /** An animated drawing; without one, the client's initials. */
  icon?: string;
  page: PanelPath;
}

export const HEADER_ACTIONS: readonly HeaderAction[] = [
  { name: 'notifications', text: 'header_notifications', icon: 'bell', page: PANEL_PATHS.notifications },
  { name: 'profile', text: 'header_profile', page: PANEL_PATHS.profile },
];
