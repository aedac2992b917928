/** What this library finds in the browser's storage. The tokens are the session's own, and only `AuthStore` writes them. */
export const StorageKeys = {
  ID_TOKEN: 'idToken',
  REFRESH_TOKEN: 'refreshToken',
  ACCESS_TOKEN: 'accessToken',
  TOKEN_EXPIRY_DATE: 'tokenExpiryDate',
  LANG: 'wv_lang',
  MOBILE_APP: 'mobile_app',
  CHART_LIBRARY_SETTINGS: 'wv_chart_settings',
} as const;
