import type { Routes } from '@angular/router';

/** The trade screen, with the competition's account. */
export const competitionTradeRoutes: Routes = [{ path: '**', redirectTo: ({ params }) => `/competitions/${params['id'] ?? ''}` }];
