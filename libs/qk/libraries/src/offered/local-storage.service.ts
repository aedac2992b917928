export const QkLocalStorageKeys = {
  GID: 'gid',
  DisableNotificationPermission: 'disableNotificationPermission',
  CookiesSnackbar: 'COOKIES_SNACKBAR',
  TryAppSnackbar: 'TRYAPP_SNACKBAR',
  NewsDrawerState: 'news-drawer-state',
  LocalStorageKey: 'LocalStorageKey',
  BlotterFilterSettingsDateRangeFilter: 'blotter-filter-settings-date-range-filter',
  BlotterFilterSettingsDateOptionFilter: 'blotter-filter-settings-date-option-filter',
  BlotterFilterSettingsOpenPositions: 'blotter-filter-settings-open-positions',
  BlotterFilterSettingsPendingOrders: 'blotter-filter-settings-pending-orders',
  BlotterFilterSettingsOrderHistory: 'blotter-filter-settings-order-history',
  BlotterFilterSettingsPriceAlert: 'blotter-filter-settings-price-alerts',
  LinkToken: 'linkToken',
  Location: 'location',
  BlottersAnimated: 'blottersAnimated',
  SelectedWatchlistId: 'selected-watchlist-id',
  WatchlistState: 'watchlist-state',
  DeviceID: 'DEVICE_ID',
  CanHaveSession: 'canHaveSession',
  IsLoggedIn: 'isLoggedIn',
  LastActivity: 'lastActivity',
} as const;
export type QkLocalStorageKeys = (typeof QkLocalStorageKeys)[keyof typeof QkLocalStorageKeys];

export class QkLocalStorageService implements Storage {
  get length(): number {
    return localStorage.length;
  }
  clear(): void {
    localStorage.clear();
  }
  getItem(key: string): string | null {
    return localStorage.getItem(key);
  }
  key(index: number): string | null {
    return localStorage.key(index);
  }
  removeItem(key: string): void {
    localStorage.removeItem(key);
  }
  setItem(key: string, value: string): void {
    localStorage.setItem(key, value);
  }
}
