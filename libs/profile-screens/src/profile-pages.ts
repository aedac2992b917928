import { PANEL_PATHS } from '@wv/core/config';
import type { PanelPages } from '@wv/domains/shared/ui-features/sidebar';

export const PROFILE_PAGES: PanelPages = {
  [PANEL_PATHS.profile]: () => import('./panel/profile.page').then((page) => page.ProfilePage),
  [PANEL_PATHS.settings]: () => import('./settings/settings.page').then((page) => page.SettingsPage),
  [PANEL_PATHS.password]: () => import('./security/change-password.page').then((page) => page.ChangePasswordPage),
  [PANEL_PATHS.support]: () => import('./support/support.page').then((page) => page.SupportPage),
  [PANEL_PATHS.question]: () => import('./support/ask-question.page').then((page) => page.AskQuestionPage),
  [PANEL_PATHS.legalTerms]: () => import('./legal/legal-terms.page').then((page) => page.LegalTermsPage),
  [PANEL_PATHS.communityProfile]: () => import('./community/edit-social-profile.page').then((page) => page.EditSocialProfilePage),
};
