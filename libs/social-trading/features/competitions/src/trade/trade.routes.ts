import type { Routes } from '@angular/router';
import { tradeRoutes } from '@members-area/trading-screens';
import { CompetitionTradePage } from './competition-trade.page';

/** The same pages as those below "trades". */
export const competitionTradeRoutes: Routes = [{ path: '', component: CompetitionTradePage, children: tradeRoutes }];
