/** How long the marketing service may need between two popups, in ms. */
export const SOLITICS_COOLDOWN_TIMEOUT = 20_000;
