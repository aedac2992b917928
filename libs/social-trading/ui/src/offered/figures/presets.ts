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
