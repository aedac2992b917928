import { API } from '@wv/core/config';

/** Background loads, and what a session needs to go on: these go out whatever the quotes socket says. */
const NO_NETWORK_EXEMPT_ENDPOINTS: ReadonlySet<string> = new Set([
  API.brands.pwaEndpointInformation,
  API.users.eligibility,
  API.users.clientValidationState,
  API.users.clientProfile,
  API.users.clientProfileExtended,
  API.users.loginToken,
  API.users.tokensRevoke,
  API.trades.accountFinancials,
  API.trades.accountFinancialsV2,
  API.trades.activeAccountFinancials,
  API.trades.orderHistory,
  API.trades.priceAlerts,
  API.symbols.getSymbols,
  API.orders.tradingOrders,
  API.candles.getCandles,
  API.watchlists.getWatchlists,
  API.notifications.getNotifications,
  API.promotions.getPromotions,
  API.pushNotifications.login,
  API.pushNotifications.logout,
  API.loyalty.landingPage.userV3,
  API.loyalty.loyaltyProgram.loyaltyInformation,
]);

/** @param path As the endpoint table writes it. */
export const isGuardedRequest = (path: string): boolean => path.startsWith('/pubapi/') && !NO_NETWORK_EXEMPT_ENDPOINTS.has(path);
