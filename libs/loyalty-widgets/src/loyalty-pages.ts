import { PANEL_PATHS } from '@wv/core/config';
import type { PanelPages } from '@wv/domains/shared/ui-features/sidebar';

/** The programme's pages of the side panel. */
export const LOYALTY_PAGES: PanelPages = {
  [PANEL_PATHS.marketplace]: () => import('./marketplace/marketplace-home.page').then((page) => page.MarketplaceHomeComponent),
  [PANEL_PATHS.redeemCoins]: () => import('./coins/redeem.page').then((page) => page.RedeemWVCComponent),
};
