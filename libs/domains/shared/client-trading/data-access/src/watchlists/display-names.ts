import type { AssetClassEnum, WatchlistTypeEnum } from '../records/enumerations';

const shared = {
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
const assetClassNames: Record<AssetClassEnum, string> = {
  ...shared,
  INDICES: 'watchlists_indices',
  PRECIOUS_METALS: 'watchlists_preciousMetals',
  ENERGIES: 'watchlists_energies',
};

/** A translation key; for the client's own lists the name that they gave it. */
export const getWatchlistDisplayName = (type: WatchlistTypeEnum, name: string): string => watchlistNames[type] ?? name;

/** A translation key; for a class that we do not know the gateway's own name, made readable. */
export function getAssetClassDisplayName(assetClass: string, fallback = ''): string {
  if (Object.hasOwn(assetClassNames, assetClass)) return assetClassNames[assetClass as AssetClassEnum];
  const words = fallback.toLowerCase().replaceAll('_', ' ');
  return words.charAt(0).toUpperCase() + words.slice(1);
}
