import { PANEL_PATHS } from '@wv/core/config';
import type { PanelPages } from '@wv/domains/shared/ui-features/sidebar';

export const ACCOUNT_PAGES: PanelPages = {
  [PANEL_PATHS.accounts]: () => import('./switcher/account-switcher').then((page) => page.AccountSwitcherComponent),
  [PANEL_PATHS.changeLeverage]: () => import('./settings/change-leverage').then((page) => page.ChangeLeverageComponent),
  [PANEL_PATHS.createRealAccount]: () => import('./switcher/real-account').then((page) => page.RealAccountComponent),
  [PANEL_PATHS.createDemoAccount]: () =>
    import('./switcher/demo-account-creation').then((page) => page.DemoAccountCreationComponent),
  [PANEL_PATHS.wallet]: () => import('./wallet/my-wallet.page').then((page) => page.MyWalletPage),
};
