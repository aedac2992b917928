import { PANEL_PATHS, type PanelPath } from '@wv/core/config';
import { BrandFeature } from '@wv/domains/shared/config';
import { EligibilityFlag } from '@wv/domains/shared/user';
import type { MenuEntry } from '../menu';

/** A button at the end of the header that opens a page in the side panel. */
export interface HeaderAction extends Pick<MenuEntry, 'feature' | 'brandFeature'> {
  name: string;
  /** The key of its text. */
  text: string;
  /** Without one, the client's initials. */
  icon?: string;
  page: PanelPath;
  /** Phones have no room for it, or small desktops neither. */
  room?: 'desktop' | 'wide desktop';
}

export const HEADER_ACTIONS: readonly HeaderAction[] = [
  {
    name: 'assistant',
    text: 'menu_assistant',
    icon: 'sparkles',
    page: PANEL_PATHS.assistant,
    room: 'wide desktop',
    feature: EligibilityFlag.AIChat,
    brandFeature: BrandFeature.Ai,
  },
  { name: 'notifications', text: 'header_notifications', icon: 'bell', page: PANEL_PATHS.notifications },
  {
    name: 'wallet',
    text: 'menu_wallet',
    icon: 'wallet',
    page: PANEL_PATHS.wallet,
    room: 'desktop',
    feature: EligibilityFlag.MyWallet,
  },
  { name: 'profile', text: 'header_profile', page: PANEL_PATHS.profile },
];

/** What the client's tier depends on. */
export const LOYALTY = { feature: EligibilityFlag.LoyaltyProgram, brandFeature: BrandFeature.LoyaltyProgram } as const;
