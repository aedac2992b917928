import type { Routes, UrlMatchResult, UrlSegment } from '@angular/router';
import { TradePage } from './trade.page';

/** One route for all places, so that the chart lives on while the client moves between them. */
function matchPlace(segments: UrlSegment[]): UrlMatchResult | null {
  const [place] = segments;
  return segments.length > 1 ? null : { consumed: segments, posParams: place ? { place } : {} };
}

/** The pages below `PATHS.trades`: "positions", "history", or an instrument by its name. */
export const tradeRoutes: Routes = [{ matcher: matchPlace, component: TradePage }];
