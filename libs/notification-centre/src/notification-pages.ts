import { PANEL_PATHS } from '@wv/core/config';
import type { PanelPages } from '@wv/domains/shared/ui-features/sidebar';

export const NOTIFICATION_PAGES: PanelPages = {
  [PANEL_PATHS.notifications]: () => import('./inbox/notifications.page').then((page) => page.NotificationsPage),
  [PANEL_PATHS.notificationsSettings]: () =>
    import('./preferences/preferences.page').then((page) => page.AdvancedNotificationsSettingsComponent),
};
