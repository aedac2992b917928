/** Easing curves and durations, for what animates in script; stylesheets use the motion tokens. */
export const AnimationCurves = {
  standard: 'cubic-bezier(0.4, 0.0, 0.2, 1)',
  deceleration: 'cubic-bezier(0.0, 0.0, 0.2, 1)',
  acceleration: 'cubic-bezier(0.4, 0.0, 1, 1)',
  sharp: 'cubic-bezier(0.4, 0.0, 0.6, 1)',
} as const;

export const AnimationDurations = { complex: '375ms', entering: '225ms', exiting: '195ms' } as const;

const short = (least = 2, most = 2) =>
  ({ notation: 'compact', maximumFractionDigits: most, minimumFractionDigits: least }) satisfies Intl.NumberFormatOptions;

/** Options for `Intl.NumberFormat`. */
export const compactCurrencyFormat = {
  SHORT_NUMBER: short,
  EXACT_DIGITS: (digits: number): Intl.NumberFormatOptions => ({ ...short(digits, digits), notation: 'standard' }),
  SHORT_CURRENCY: (least = 2, most = 2, currency = 'USD'): Intl.NumberFormatOptions => ({
    ...short(least, most),
    style: 'currency',
    compactDisplay: 'short',
    currency,
  }),
  CURRENCY: (least = 2, most = 2, currency = 'USD'): Intl.NumberFormatOptions => ({
    maximumFractionDigits: most,
    minimumFractionDigits: least,
    style: 'currency',
    currency,
    currencyDisplay: 'symbol',
  }),
};
