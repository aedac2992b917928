export { TickRequestSource, TicksWorkerCommand, WSState, WWMessageType } from '@wv/domains/shared/client-trading/worker';
export { BASE_CURRENCY } from '@wv/domains/shared/user';
export * from './further-names';
export * from './records/enumerations';
export * from './records/instruments';
export * from './records/orders';
export * from './records/candles';
export * from './records/margin-factors';
export * from './records/price-alerts';
export * from './records/vps';
export * from './records/watchlists';
export * from './math/prices';
export * from './math/quantities';
export * from './math/sides';
export * from './conversion/conversion-chain';
export * from './conversion/conversion-rate';
export * from './conversion/open-position-profit';
export * from './conversion/order-form-texts';
export * from './conversion/profit';
export * from './conversion/required-margin';
export * from './symbols/symbols-api.mapper';
export * from './symbols/symbols-api.service';
export * from './symbols/symbol-store-item';
export * from './symbols/symbols.store';
export * from './quotes/abstract-ticks.service';
export * from './quotes/follow-prices';
export * from './quotes/chart-context.service';
export * from './quotes/shared-worker-manager.service';
export * from './hours/market-open-calculator';
export * from './hours/market-open-state.service';
export * from './orders/market-orders-api.service';
export * from './orders/open-positions.store';
export * from './orders/order-history-api.service';
export * from './orders/order-obstacles';
export * from './orders/order-requests';
export * from './orders/pending-modified-orders-ws.mapper';
export * from './orders/pending-orders-api.service';
export * from './orders/pending-orders.store';
export * from './orders/trading-desk';
export * from './notices/account-event-texts';
export * from './notices/account-events';
export * from './notices/error-handler.service';
export * from './loading/refresh-trading-data.service';
export * from './loading/start-client-trading';
export * from './presets/order-form-preset.store';
export type { AccountPresets, SymbolPreset } from './presets/presets';
export * from './watchlists/display-names';
export {
  hiddenWatchlistsForAllAccountsStateSchema,
  parseHiddenWatchlistsState,
  parseWatchlistsState,
} from './watchlists/stored-watchlists';
export * from './watchlists/top-lists';
export * from './watchlists/wait-for-prices';
export * from './watchlists/watchlists-api.service';
export * from './watchlists/watchlists-notifications.controller';
export {
  MAX_CUSTOM_WATCHLISTS,
  MAX_CUSTOM_WATCHLISTS_NUMBER,
  TOP_WATCHLIST_SYMBOLS_LIMIT,
  type WatchlistItem,
} from './watchlists/watchlists-state';
export * from './watchlists/watchlists.store';
export * from './alerts/price-alert-api.service';
export * from './alerts/price-alerts.store';
export * from './chart/adjust-start-date';
export * from './chart/candles-api.service';
export * from './chart/chart-feed';
export * from './chart/chart-library-proxy.service';
export * from './chart/resolutions';
export * from './account/account-figures';
export * from './account/margin-alarm';
