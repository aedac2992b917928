import { PANEL_PATHS } from '@wv/core/config';
import type { PanelPages } from '@wv/domains/shared/ui-features/sidebar';

export const REFERRAL_PAGES: PanelPages = {
  [PANEL_PATHS.referAFriend]: () => import('./refer-a-friend.page').then((page) => page.ReferAFriendPage),
};
