import { PANEL_PATHS, type PanelPath } from '@wv/core/config';
import { BrandFeature } from '@wv/domains/shared/config';
import { EligibilityFlag } from '@wv/domains/shared/user';
import type { MenuEntry } from '../menu';

/** A button at the end of the header that opens a page in the side panel. */
export interface HeaderAction extends Pick<MenuEntry, 'feature' | 'brandFeature'> {
  name: string;
  /** The key of its text. */
  text: string;
  /** An animated drawing; without one, the client's initials. */
  icon?: string;
  page: PanelPath;
  /** Phones and small desktops have no room for it. */
  isForDesktop?: boolean;
}

export const HEADER_ACTIONS: readonly HeaderAction[] = [
  {
    name: 'assistant',
    text: 'menu_assistant',
    icon: 'sparkles',
    page: PANEL_PATHS.assistant,
    isForDesktop: true,
    feature: EligibilityFlag.AIChat,
    brandFeature: BrandFeature.Ai,
  },
  { name: 'notifications', text: 'header_notifications', icon: 'bell', page: PANEL_PATHS.notifications },
  { name: 'profile', text: 'header_profile', page: PANEL_PATHS.profile },
];
