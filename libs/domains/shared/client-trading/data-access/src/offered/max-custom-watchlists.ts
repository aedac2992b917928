export const MAX_CUSTOM_WATCHLISTS = 4;
