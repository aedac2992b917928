import { ACCOUNT_PAGES } from '@members-area/account-screens';
import { LOYALTY_PAGES } from '@members-area/loyalty-widgets';
import { PANEL_PATHS } from '@wv/core/config';
import type { PanelPages } from '@wv/domains/shared/ui-features/sidebar';
import { NOTIFICATION_PAGES } from '@members-area/notification-centre';
import { REFERRAL_PAGES } from '@members-area/refer-a-friend';
import { DOCUMENT_PAGES } from '@wv/documents';
import { PROFILE_PAGES } from '@wv/profile-screens';
import { OFFER_PAGES } from '@wv/promotions';

/** The pages of the side panel, library by library. Loaded when the first one is opened. */
export const panelPages: PanelPages = {
  ...ACCOUNT_PAGES,
  ...DOCUMENT_PAGES,
  ...LOYALTY_PAGES,
  ...NOTIFICATION_PAGES,
  ...OFFER_PAGES,
  ...PROFILE_PAGES,
  ...REFERRAL_PAGES,
  [PANEL_PATHS.assistant]: () => import('./assistant.page').then((page) => page.AssistantPage),
};
