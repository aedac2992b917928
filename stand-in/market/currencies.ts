import type { Kind, Row } from './kinds.ts';

/** What one unit of each currency is worth in dollars, the strongest convention for pairs first. */
const currencies: Record<string, [name: string, dollars: number, swing?: number]> = {
  EUR: ['Euro', 1.0874],
  GBP: ['British Pound', 1.2692],
  AUD: ['Australian Dollar', 0.6642],
  NZD: ['New Zealand Dollar', 0.6128],
  USD: ['US Dollar', 1],
  CAD: ['Canadian Dollar', 0.73078],
  CHF: ['Swiss Franc', 1.12013],
  JPY: ['Japanese Yen', 0.0063608],
  SGD: ['Singapore Dollar', 0.7391, 0.002],
  HKD: ['Hong Kong Dollar', 0.12803, 0.0003],
  DKK: ['Danish Krone', 0.14578, 0.003],
  SEK: ['Swedish Krona', 0.09502, 0.005],
  NOK: ['Norwegian Krone', 0.09431, 0.005],
  PLN: ['Polish Zloty', 0.25316, 0.005],
  CZK: ['Czech Koruna', 0.04329, 0.004],
  HUF: ['Hungarian Forint', 0.0027472, 0.005],
  ZAR: ['South African Rand', 0.05464, 0.008],
  MXN: ['Mexican Peso', 0.0543, 0.007],
  TRY: ['Turkish Lira', 0.03058, 0.004],
  CNH: ['Chinese Yuan', 0.13736, 0.002],
  THB: ['Thai Baht', 0.02723, 0.003],
  ILS: ['Israeli Shekel', 0.26882, 0.005],
};
const codes = Object.keys(currencies);
const majors = codes.slice(0, 8);
/** How far a currency moves on a normal day. */
export const swingOf = (code: string) => (code === 'USD' ? 0.0025 : (currencies[code][2] ?? 0.0035));

/** Every pair of the majors, and the minors against the euro, the pound and the dollar. */
export const pairs = codes.flatMap((base, at) =>
  codes.slice(at + 1).flatMap((quote): (Row & { 3: object })[] => {
    const major = majors.includes(quote);
    if (!major && !['EUR', 'GBP', 'USD'].includes(base)) return [];
    const price = currencies[base][1] / currencies[quote][1];
    const digits = price > 20 ? 3 : 5;
    const spread = major ? (base === 'USD' || quote === 'USD' ? 9 : 20) : Math.max(12, Math.round(price * 10 ** digits * 0.0004));
    const changes = {
      digits,
      spread,
      baseCurrency: base,
      marginCurrency: base,
      profitCurrency: quote,
      ...(major && { categories: ['Majors'], hours: 'always', pace: 250 }),
      ...(!major && { leverage: 100 }),
    } satisfies Partial<Kind>;
    return [[base + quote, `${currencies[base][0]} / ${currencies[quote][0]}`, price, changes]];
  }),
);
