import type { WatchlistTypeEnum } from '../records/enumerations';

export const shared = {
  FOREX: 'watchlists_Forex',
  STOCKS: 'watchlists_stocksCFDs',
  TURBO_STOCKS: 'watchlists_turboStocks',
  EQUITY_INDICES: 'watchlists_equityIndices',
  THEMATIC_INDICES: 'watchlists_thematicIndices',
  COMMODITIES: 'watchlists_commodities',
  CRYPTOCURRENCIES: 'watchlists_Cryptocurrencies',
  SHARES: 'watchlists_Shares',
};
const watchlistNames: Partial<Record<WatchlistTypeEnum, string>> = {
  ...shared,
  TOP_GAINERS: 'watchlists_topGainers',
  TOP_LOSERS: 'watchlists_topLosers',
  POPULAR: 'watchlists_Popular',
  MY_WATCHLIST: 'watchlists_myWatchlist',
};
/** A translation key; for the client's own lists the name that they gave it. */
export const getWatchlistDisplayName = (type: WatchlistTypeEnum, name: string): string => watchlistNames[type] ?? name;
