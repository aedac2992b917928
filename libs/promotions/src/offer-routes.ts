import type { Routes } from '@angular/router';

export const offerRoutes: Routes = [{ path: '', loadComponent: () => import('./offers.page').then((page) => page.OffersPage) }];
