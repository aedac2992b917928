import type { Routes } from '@angular/router';
import { PANEL_PATHS } from '@wv/core/config';
import type { PanelPages } from '@wv/domains/shared/ui-features/sidebar';

export const offerRoutes: Routes = [{ path: '', loadComponent: () => import('./offers.page').then((page) => page.OffersPage) }];

export const OFFER_PAGES: PanelPages = { [PANEL_PATHS.vps]: () => import('./vps.page').then((page) => page.VpsPage) };
