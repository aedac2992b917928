/*
 * Builds the market's instruments once, when the module loads. A kind holds what a class of
 * instruments shares, and a row holds name, description, price and the fields in which one
 * instrument differs. Currency pairs are computed from dollar values, most other rows are written
 * out, and invented stocks fill the rest. INSTRUMENTS then lays kind, row and special state over
 * one another and adds id, priority and the walks that the price follows. Ids come from the
 * position in the tables, so their order is part of the result.
 */
import type { HoursName } from './hours.ts';
import { random, seedOf } from './random.ts';

export interface Instrument {
  name: string;
  id: number;
  description: string;
  assetClass: string;
  categories: string[];
  /** Where it started from; it wanders around this price. */
  price: number;
  /**
   * Decimals of the price, which also give the spread its size: 5 digits with a spread of 9 make
   * 0.00009, 2 digits with a spread of 35 make 0.35.
   */
  digits: number;
  /** How far a usual day goes, as a share of the price. */
  swing: number;
  /** In units of the last digit. */
  spread: number;
  /** Milliseconds between two ticks. */
  pace: number;
  hours: HoursName;
  baseCurrency: string;
  marginCurrency: string;
  profitCurrency: string;
  /**
   * Units in a volume of 1. For a currency pair, 100,000 with a minVolume of 0.01 makes 1,000
   * units of the base currency the smallest trade.
   */
  contractSize: number;
  minVolume: number;
  maxVolume: number;
  volumeStep: number;
  /** The most an account may use, whatever its own leverage. */
  leverage: number;
  swapType: 'POINTS' | 'PROFIT_CURRENCY' | 'INTEREST_USING_CURRENT_PRICE';
  swapLong: number;
  swapShort: number;
  tradeMode: 'FULL' | 'LONG_ONLY' | 'SHORT_ONLY' | 'CLOSE_ONLY' | 'DISABLED';
  visibility: 'PUBLIC' | 'CONVERSION' | 'INTERNAL';
  profitMode: 'FOREX' | 'CFD_LEVERAGE' | 'CFD';
  /** Least distance of an order or a target from the price, in units of the last digit. */
  stopLevel: number;
  priority: number;
  unit: string;
  country?: string;
  countryName?: string;
  sector?: string;
  sectorName?: string;
  expires?: boolean;
  seed: number;
  /** The values it follows, each with its share; currency pairs share theirs, so that cross rates agree. */
  walks: [seed: number, share: number][];
}

/**
 * What a class of instruments can share. The fields left out belong to a single instrument and are
 * added when INSTRUMENTS is built.
 */
type Kind = Omit<Instrument, 'name' | 'id' | 'description' | 'price' | 'seed' | 'walks' | 'priority'>;
/**
 * The changes replace fields of the kind for this one instrument.
 */
type Row = [name: string, description: string, price: number, changes?: Partial<Kind>];

/**
 * Spread first into a kind, so that what the kind sets itself wins. With as const, values such as
 * 'FULL' keep their literal types; as plain strings they would not fit the unions in Kind.
 */
const cfd = {
  baseCurrency: 'USD',
  marginCurrency: 'USD',
  profitCurrency: 'USD',
  tradeMode: 'FULL',
  visibility: 'PUBLIC',
  profitMode: 'CFD_LEVERAGE',
  stopLevel: 0,
  pace: 1000,
} as const;
/**
 * Digits and spread are replaced for every pair, because pairs computes them from the price. The
 * leverage stays for pairs of two majors, hours and pace for the others.
 */
const forex: Kind = {
  ...cfd,
  assetClass: 'FOREX',
  categories: ['Minors'],
  digits: 5,
  swing: 0.005,
  spread: 30,
  hours: 'currencies',
  contractSize: 100_000,
  minVolume: 0.01,
  maxVolume: 50,
  volumeStep: 0.01,
  leverage: 500,
  swapType: 'POINTS',
  swapLong: -8,
  swapShort: -3,
  profitMode: 'FOREX',
  unit: 'lots',
};
const metals: Kind = {
  ...cfd,
  assetClass: 'PRECIOUS_METALS',
  categories: ['Metals'],
  digits: 2,
  swing: 0.009,
  spread: 35,
  hours: 'metals',
  contractSize: 100,
  minVolume: 0.01,
  maxVolume: 30,
  volumeStep: 0.01,
  leverage: 200,
  swapType: 'POINTS',
  swapLong: -42,
  swapShort: 18,
  stopLevel: 10,
  unit: 'ounces',
};
/**
 * Digits, volumes and swaps come from metals, and commodities takes them over through energies. A
 * change to these in metals therefore reaches all three kinds.
 */
const energies: Kind = {
  ...metals,
  assetClass: 'ENERGIES',
  categories: ['Energies'],
  swing: 0.018,
  spread: 4,
  hours: 'energies',
  leverage: 100,
  stopLevel: 5,
  unit: 'barrels',
};
const commodities: Kind = {
  ...energies,
  assetClass: 'COMMODITIES',
  categories: ['Agriculture'],
  contractSize: 10,
  swing: 0.012,
  spread: 12,
  leverage: 50,
  unit: 'tonnes',
};
const indices: Kind = {
  ...cfd,
  assetClass: 'EQUITY_INDICES',
  categories: ['Indices'],
  digits: 1,
  swing: 0.008,
  spread: 7,
  hours: 'indices',
  contractSize: 1,
  minVolume: 0.1,
  maxVolume: 250,
  volumeStep: 0.1,
  leverage: 200,
  swapType: 'PROFIT_CURRENCY',
  swapLong: -0.62,
  swapShort: 0.11,
  stopLevel: 10,
  unit: 'contracts',
};
/**
 * Contract size, volumes and swaps are those of indices, so a change there applies here too.
 */
const themes: Kind = {
  ...indices,
  assetClass: 'THEMATIC_INDICES',
  categories: ['Themes'],
  digits: 2,
  swing: 0.012,
  spread: 80,
  hours: 'america',
  leverage: 20,
};
const coins: Kind = {
  ...cfd,
  assetClass: 'CRYPTOCURRENCIES',
  categories: ['Coins'],
  digits: 2,
  swing: 0.025,
  spread: 150,
  hours: 'always',
  contractSize: 1,
  minVolume: 0.01,
  maxVolume: 20,
  volumeStep: 0.01,
  leverage: 10,
  swapType: 'INTEREST_USING_CURRENT_PRICE',
  swapLong: -20,
  swapShort: -5,
  unit: 'coins',
};
const stocks: Kind = {
  ...cfd,
  assetClass: 'STOCKS',
  categories: ['Stocks'],
  digits: 2,
  swing: 0.016,
  spread: 6,
  hours: 'america',
  contractSize: 1,
  minVolume: 1,
  maxVolume: 5000,
  volumeStep: 1,
  leverage: 20,
  swapType: 'INTEREST_USING_CURRENT_PRICE',
  swapLong: -6.4,
  swapShort: -1.6,
  unit: 'shares',
};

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
/**
 * The order of currencies decides which one of a pair is the base: EUR comes before USD and USD
 * before JPY, which gives EURUSD and USDJPY.
 */
const codes = Object.keys(currencies);
/**
 * EUR to JPY. A currency inserted among these eight would push JPY out of the majors.
 */
const majors = codes.slice(0, 8);
/**
 * A currency's share in the walks of its pairs: 0.0025 for USD, otherwise the third value of its
 * row, or 0.0035 where there is none.
 */
const swingOf = (code: string) => (code === 'USD' ? 0.0025 : (currencies[code][2] ?? 0.0035));

/**
 * Joins each currency only with those after it, so that no pair appears in both directions. The 8
 * majors give 28 pairs among themselves, and the other 14 currencies are paired with EUR, GBP and
 * USD, which makes 42 more.
 */
const pairs = codes.flatMap((base, at) =>
  codes.slice(at + 1).flatMap((quote): (Row & { 3: object })[] => {
    // Testing the quote is enough: the majors come first in codes, so the base of a major quote is
    // a major too.
    const major = majors.includes(quote);
    if (!major && !['EUR', 'GBP', 'USD'].includes(base)) return [];
    // Dividing two dollar values keeps the starting prices consistent: EURUSD is 1.0874 / 1, and
    // USDJPY is 1 / 0.0063608, about 157.21.
    const price = currencies[base][1] / currencies[quote][1];
    // USDJPY at about 157 gets 3 decimals, EURUSD gets 5.
    const digits = price > 20 ? 3 : 5;
    // Majors have a fixed spread, narrower with USD. The others take 0.04 % of the price in units
    // of the last digit, but at least 12: USDPLN at 3.95007 gets 158, while GBPZAR at about 23.228
    // would get 9 and is raised to 12.
    const spread = major ? (base === 'USD' || quote === 'USD' ? 9 : 20) : Math.max(12, Math.round(price * 10 ** digits * 0.0004));
    // Spreading false adds nothing, so just one of the last two lines takes effect: majors get
    // their category, hours and faster pace, the others a lower leverage.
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

const metalRows: Row[] = [
  ['XAUUSD', 'Gold / US Dollar', 2341.17, { pace: 250 }],
  ['XAGUSD', 'Silver / US Dollar', 29.482, { digits: 3, contractSize: 5000, spread: 29, swing: 0.014 }],
  ['XPTUSD', 'Platinum / US Dollar', 998.4, { spread: 210 }],
  ['XPDUSD', 'Palladium / US Dollar', 934.2, { spread: 520 }],
  ['XAUEUR', 'Gold / Euro', 2153.1, { baseCurrency: 'EUR', marginCurrency: 'EUR', profitCurrency: 'EUR', spread: 48 }],
];
const energyRows: Row[] = [
  ['USOIL', 'West Texas crude oil', 81.46, { pace: 250 }],
  ['UKOIL', 'Brent crude oil', 85.21],
  ['NGAS', 'Natural gas', 2.814, { digits: 3, contractSize: 1000, spread: 5, expires: true, unit: 'units' }],
  ['GASOIL', 'London gas oil', 768.5, { contractSize: 10, spread: 75, expires: true, unit: 'tonnes' }],
];
const commodityRows: Row[] = [
  ['COCOA', 'US cocoa', 7842, { digits: 0, spread: 14, swing: 0.025, expires: true }],
  ['COFFEE', 'US coffee', 228.4, { expires: true }],
  ['COPPER', 'High-grade copper', 4.482, { digits: 4, contractSize: 2500, spread: 28, expires: true, unit: 'pounds' }],
  ['CORN', 'US corn', 451.25, { expires: true }],
  ['COTTON', 'US cotton', 74.62, { expires: true }],
  ['SOYBEAN', 'US soybeans', 1162.5, { expires: true, spread: 60 }],
  ['SUGAR', 'Raw sugar', 19.42, { expires: true, spread: 4 }],
  ['WHEAT', 'US wheat', 584.75, { expires: true, spread: 40 }],
];
const euro = { baseCurrency: 'EUR', marginCurrency: 'EUR', profitCurrency: 'EUR' };
const priced = (currency: string) => ({ baseCurrency: currency, marginCurrency: currency, profitCurrency: currency });
const indexRows: Row[] = [
  ['US500', 'US large companies', 5471.6, { pace: 250 }],
  ['US100', 'US technology', 19684.2, { pace: 250, spread: 17 }],
  ['US30', 'US industry', 39150.4, { spread: 24 }],
  ['US2000', 'US small companies', 2022.3, { spread: 5 }],
  ['GER40', 'Germany 40', 18210.4, { ...euro, pace: 250, spread: 12 }],
  ['EU50', 'Europe 50', 4907.3, { ...euro, spread: 15 }],
  ['FRA40', 'France 40', 7628.6, { ...euro, spread: 12 }],
  ['SPA35', 'Spain 35', 11032.4, { ...euro, spread: 45 }],
  ['ITA40', 'Italy 40', 33308.7, { ...euro, spread: 90 }],
  ['NED25', 'Netherlands 25', 923.44, { ...euro, digits: 2, spread: 22 }],
  ['UK100', 'United Kingdom 100', 8237.7, { ...priced('GBP'), spread: 10 }],
  ['SUI20', 'Switzerland 20', 12023.5, { ...priced('CHF'), spread: 30 }],
  ['JPN225', 'Japan 225', 38596, { ...priced('JPY'), digits: 0, spread: 9 }],
  ['HK50', 'Hong Kong 50', 18028.5, { ...priced('HKD'), spread: 70 }],
  ['AUS200', 'Australia 200', 7796.4, { ...priced('AUD'), spread: 14 }],
  ['USDX', 'US Dollar index', 105.82, { digits: 3, swing: 0.004, spread: 40 }],
  ['VIX', 'Volatility', 13.2, { digits: 2, swing: 0.05, spread: 12, expires: true }],
];
const themeRows: Row[] = [
  ['AI_TECH', 'Artificial intelligence', 1412.3],
  ['CLEAN_POWER', 'Clean power', 684.15],
  ['CYBER_SEC', 'Cyber security', 902.7],
  ['ELECTRIC_CARS', 'Electric cars', 511.48],
  ['GAMING', 'Video games', 733.9],
  ['LUXURY', 'Luxury goods', 1208.55, { hours: 'europe', ...euro }],
  ['SPACE', 'Space travel', 388.2],
];
const coinRows: Row[] = [
  ['BTCUSD', 'Bitcoin / US Dollar', 61284, { spread: 3300, pace: 250, swing: 0.022 }],
  ['ETHUSD', 'Ethereum / US Dollar', 3381.4, { spread: 310, pace: 250 }],
  ['LTCUSD', 'Litecoin / US Dollar', 73.4, { spread: 30 }],
  ['BCHUSD', 'Bitcoin Cash / US Dollar', 381.6, { spread: 120 }],
  ['XRPUSD', 'XRP / US Dollar', 0.4766, { digits: 5, spread: 190, contractSize: 100 }],
  ['ADAUSD', 'Cardano / US Dollar', 0.3842, { digits: 5, spread: 210, contractSize: 100 }],
  ['SOLUSD', 'Solana / US Dollar', 134.9, { spread: 40, swing: 0.035 }],
  ['DOTUSD', 'Polkadot / US Dollar', 5.71, { digits: 3, spread: 12 }],
  ['LINKUSD', 'Chainlink / US Dollar', 13.92, { digits: 3, spread: 25 }],
  ['DOGEUSD', 'Dogecoin / US Dollar', 0.1232, { digits: 5, spread: 90, contractSize: 1000, swing: 0.04 }],
  ['BTCEUR', 'Bitcoin / Euro', 56358, { ...euro, spread: 3900 }],
  ['ETHEUR', 'Ethereum / Euro', 3109.6, { ...euro, spread: 360 }],
];

/**
 * Name, currency and trading hours by country. Through satisfies the rows are checked while the
 * exact keys are kept, so listed accepts no other country at compile time.
 */
const places = {
  US: ['United States', 'USD', 'america'],
  DE: ['Germany', 'EUR', 'europe'],
  FR: ['France', 'EUR', 'europe'],
  GB: ['United Kingdom', 'GBP', 'europe'],
  ES: ['Spain', 'EUR', 'europe'],
  IT: ['Italy', 'EUR', 'europe'],
  CH: ['Switzerland', 'CHF', 'europe'],
  JP: ['Japan', 'JPY', 'asia'],
} satisfies Record<string, [string, string, HoursName]>;
const sectors = [
  'Technology',
  'Health',
  'Banks',
  'Energy',
  'Industry',
  'Consumer goods',
  'Media',
  'Transport',
  'Materials',
  'Utilities',
];

/**
 * The changes that make a stock belong to a country and a sector. The readable sector also gives
 * the key: 'Consumer goods' becomes CONSUMER_GOODS. Rows that need other digits or another swing
 * spread this first and add theirs after it.
 */
const listed = (country: keyof typeof places, sector: string): Partial<Kind> => {
  const [countryName, currency, hours] = places[country];
  return {
    ...priced(currency),
    hours,
    country,
    countryName,
    sector: sector.toUpperCase().replaceAll(' ', '_'),
    sectorName: sector,
  };
};
/**
 * The first eight rows also become turbo stocks, so a row inserted near the top changes that
 * selection.
 */
const wellKnown: Row[] = [
  ['AAPL', 'Apple', 214.3, listed('US', 'Technology')],
  ['MSFT', 'Microsoft', 442.6, listed('US', 'Technology')],
  ['NVDA', 'Nvidia', 131.9, { ...listed('US', 'Technology'), swing: 0.03 }],
  ['AMZN', 'Amazon', 184.1, listed('US', 'Consumer goods')],
  ['GOOGL', 'Alphabet', 175.1, listed('US', 'Media')],
  ['META', 'Meta', 499.5, listed('US', 'Media')],
  ['TSLA', 'Tesla', 184.9, { ...listed('US', 'Transport'), swing: 0.033 }],
  ['JPM', 'JPMorgan Chase', 195.3, listed('US', 'Banks')],
  ['KO', 'Coca-Cola', 62.6, listed('US', 'Consumer goods')],
  ['DIS', 'Walt Disney', 100.2, listed('US', 'Media')],
  ['SAP', 'SAP', 180.2, listed('DE', 'Technology')],
  ['BMW', 'BMW', 88.7, listed('DE', 'Transport')],
  ['AIR', 'Airbus', 149.3, listed('FR', 'Industry')],
  ['SHEL', 'Shell', 27.9, listed('GB', 'Energy')],
  ['NESN', 'Nestlé', 95.2, listed('CH', 'Consumer goods')],
  ['TOYOTA', 'Toyota', 3180, { ...listed('JP', 'Transport'), digits: 0, spread: 3 }],
];

const first = [
  'Alder',
  'Bay',
  'Cedar',
  'Dover',
  'Elm',
  'Fair',
  'Glen',
  'Harbour',
  'Iron',
  'Juniper',
  'Kestrel',
  'Lake',
  'Maple',
  'North',
  'Oak',
  'Pine',
  'Quarry',
  'River',
  'Silver',
  'Tall',
  'Upland',
  'Vale',
  'West',
  'Yarrow',
  'Zephyr',
];
const second = ['bridge', 'field', 'ford', 'gate', 'haven', 'light', 'march', 'stone', 'wick', 'wood'];
/** Invented companies fill the market up to the size of a real one. */
const inventedStocks = (count: number): Row[] => {
  const countries = Object.keys(places) as (keyof typeof places)[];
  return Array.from({ length: count }, (_, at) => {
    // Runs through the first halves and moves to the next second half after each 25: 26 gives
    // first[1] and second[1], which is Bayfield.
    const [start, end] = [first[at % first.length], second[Math.floor(at / first.length) % second.length]];
    // The draws for sector, country and price use different first arguments, so one does not
    // decide another. Using them as an index needs random to stay below 1.
    const sector = sectors[Math.floor(random(11, at) * sectors.length)];
    // About half are American from the first draw alone; the second draw covers the whole list and
    // can land on US again.
    const country = random(12, at) < 0.5 ? 'US' : countries[Math.floor(random(13, at) * countries.length)];
    const round = Math.floor(at / (first.length * second.length));
    const name = `${start.slice(0, 2)}${end.slice(0, 2)}${['', 'H', 'G', 'P', 'S'][round]}`.toUpperCase();
    const kind = ['', ' Holdings', ' Group', ' Partners', ' Systems'][round];
    const yen = country === 'JP' ? { digits: 0, spread: 2 } : {};
    // The exponent runs from 1 to 2.6, which spreads prices from 10 to about 398 with more of them
    // at the low end. A draw of 0.5 gives 10 ** 1.8, rounded to 63.10. In Japan the division by
    // 100 is left out, so the same draw gives 6310 whole yen, in keeping with digits 0.
    const price = Math.round(10 ** (1 + 1.6 * random(14, at)) * 100) / (country === 'JP' ? 1 : 100);
    return [name, `${start}${end}${kind}`, price, { ...listed(country, sector), ...yen }];
  });
};

/** The same companies again, as shares to own and with more leverage. */
const owned = wellKnown.map(([name, title, price, changes]): Row => [
  `${name}.s`,
  title,
  price,
  {
    ...changes,
    assetClass: 'SHARES',
    categories: ['Shares'],
    leverage: 1,
    profitMode: 'CFD',
    swapLong: 0,
    swapShort: 0,
    tradeMode: 'LONG_ONLY',
  },
]);
/**
 * Keeps the price, country and swing of the company; the ending .t makes the name unique and is
 * taken off again for the seed.
 */
const turbo = wellKnown
  .slice(0, 8)
  .map(([name, title, price, changes]): Row => [
    `${name}.t`,
    title,
    price,
    { ...changes, assetClass: 'TURBO_STOCKS', categories: ['Turbo'], leverage: 100 },
  ]);

/** Instruments in a special state, so that screens can show it. */
const special: Record<string, Partial<Kind>> = {
  USDTRY: { tradeMode: 'CLOSE_ONLY' },
  EURTRY: { tradeMode: 'DISABLED' },
  VIX: { tradeMode: 'LONG_ONLY' },
  GBPTRY: { tradeMode: 'SHORT_ONLY' },
  USDHKD: { visibility: 'CONVERSION' },
  GBPILS: { visibility: 'INTERNAL' },
};

/**
 * Rows in all, invented ones included. A new row in a table takes the place of an invented company
 * instead of enlarging the market.
 */
const SIZE = 1500;
/**
 * The order sets ids and priorities, so a row added in one table moves the ids of what follows.
 * The kind stocks serves three tables, whose rows bring their own asset class where it differs.
 */
const kinds: [Kind, Row[]][] = [
  [forex, pairs],
  [metals, metalRows],
  [energies, energyRows],
  [commodities, commodityRows],
  [indices, indexRows],
  [themes, themeRows],
  [coins, coinRows],
  [stocks, wellKnown],
  [stocks, owned],
  [stocks, turbo],
];
const known = kinds.reduce((sum, [, rows]) => sum + rows.length, 0);

/** Every instrument of the market by its name. */
export const INSTRUMENTS: ReadonlyMap<string, Instrument> = new Map(
  [...kinds, [stocks, inventedStocks(SIZE - known)] as const]
    .flatMap(([kind, rows]) => rows.map((row) => [kind, row] as const))
    .map(([kind, [name, description, price, changes]], at) => {
      // Later spreads win: the special state comes last, so VIX is LONG_ONLY although its kind
      // says FULL.
      const traits = { ...kind, ...changes, ...special[name] };
      // Without the ending, AAPL, AAPL.s and AAPL.t share one seed. As their swing is the same
      // too, they get the same walk.
      const seed = seedOf(name.replace(/\.\w$/, ''));
      // A pair follows its base upwards and its quote downwards: EURUSD has 0.0035 of EUR and
      // -0.0025 of USD. USDJPY has +0.0025 of USD, so the dollar cancels out when the two are
      // combined into EURJPY. Anything else has a single walk of its own, for gold 0.009 * 0.8 =
      // 0.0072. The test compares objects, so pairs have to be listed with forex itself and not
      // with a copy.
      const walks: Instrument['walks'] =
        kind === forex
          ? [
              [seedOf(traits.baseCurrency), swingOf(traits.baseCurrency)],
              [seedOf(traits.profitCurrency), -swingOf(traits.profitCurrency)],
            ]
          : [[seed, traits.swing * 0.8]];
      // EURUSD is the fourth row and gets id 1004 and priority 4. As the map is keyed by name, a
      // repeated name would replace the earlier instrument.
      return [name, { ...traits, name, id: 1001 + at, description, price, seed, walks, priority: at + 1 }];
    }),
);
