import type { MarketOpenStateService } from '../hours/market-open-state.service';
import { ONE_DAY_IN_MS } from './resolutions';

type Market = Pick<MarketOpenStateService, 'isMarketOpenForSymbolAtDate' | 'getLastCloseDate'>;

/** Moves the start of a chart's window back, so that it covers hours in which the instrument traded. */
export function adjustStartDateBasedOnMarket(
  market: Market,
  symbolName: string,
  start: Date,
  end: Date,
  buffer = 5 * ONE_DAY_IN_MS,
): Date {
  const lastClose = market.getLastCloseDate(symbolName);
  if (!lastClose || end < lastClose) return new Date(+start - buffer);
  if (!market.isMarketOpenForSymbolAtDate(symbolName, start)) return new Date(+lastClose - (+end - +start));
  const closedFor = market.isMarketOpenForSymbolAtDate(symbolName, end) ? 0 : +end - +lastClose;
  return new Date(+start - closedFor);
}
