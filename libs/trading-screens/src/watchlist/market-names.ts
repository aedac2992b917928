import { toSearchable } from '@wv/core/util';
import { AssetClassEnum, type SymbolStoreItem } from '@wv/domains/shared/client-trading/data-access';

/** "eur/usd" finds EURUSD, and "jp morgan" finds JPMorgan. */
export const withoutBlanks = (text: string): string => text.replaceAll(' ', '');

/** Arabic writes "the" and its noun as one word, which clients search with and without it. */
export const simplify = (text: string): string => toSearchable(text).replace(/(^| )ال/g, '$1');

/** What clients call a market, and in small letters how its symbol begins at one broker or another: they may search for either. */
const ENGLISH_NAMES = [
  ['S&P 500', 'S&P', 'us500', 'spx500', 'sp500'],
  ['Nasdaq 100', 'Nasdaq', 'us100', 'nas100', 'ustec', 'ndx'],
  ['Dow Jones 30', 'Dow', 'us30', 'dj30', 'ws30'],
  ['Russell 2000', 'us2000'],
  ['US dollar index', 'dxy', 'usdx'],
  ['DAX 40', 'DAX', 'ger40', 'de40', 'ger30', 'de30'],
  ['Euro Stoxx 50', 'eu50', 'stoxx50'],
  ['CAC 40', 'fra40', 'fr40'],
  ['FTSE 100', 'FTSE', 'uk100'],
  ['IBEX 35', 'spa35', 'esp35', 'es35'],
  ['FTSE MIB 40', 'ita40', 'it40'],
  ['AEX 25', 'ned25', 'nl25', 'neth25'],
  ['SMI 20', 'sui20', 'swi20', 'ch20'],
  ['ASX 200', 'aus200', 'au200'],
  ['Nikkei 225', 'jpn225', 'jp225'],
  ['Hang Seng', 'hk50'],
  ['WTI crude oil', 'usoil', 'xti', 'wti', 'crude', 'oil'],
  ['Brent crude oil', 'ukoil', 'xbr', 'brent'],
  ['natural gas', 'Gas', 'ngas', 'natgas', 'xng'],
  ['bitcoin', 'btc'],
  ['ethereum', 'eth'],
  ['gold', 'xau'],
  ['silver', 'xag'],
  ['platinum', 'xpt'],
  ['palladium', 'xpd'],
];

/** Words of English names, and what clients who read the page's language say for them. */
export type UsualNames = readonly (readonly [english: string, names: readonly string[]])[];

/** The text is like "US dollar: ドル; gold: ゴールド, 金", in every language with the English words first. */
export const readUsualNames = (text: string): UsualNames =>
  text.split(';').map((entry) => {
    const [english, names = ''] = entry.split(':');
    return [` ${simplify(english)} `, names.split(',').map(simplify)];
  });

function translate(english: string, usualNames: UsualNames): string[] {
  const words = ` ${english} `;
  return usualNames.flatMap(([known, names]) => (words.includes(known) ? names : []));
}

/** The classes whose instruments are named after two currencies, or a metal and a currency. */
const PAIRS: readonly string[] = [AssetClassEnum.Forex, AssetClassEnum.PreciousMetals];
const currencyNames = new Map<string, readonly string[]>();

/** "usd", and its names in English and in the page's language. */
function nameCurrency(code: string, usualNames: UsualNames): readonly string[] {
  const language = document.documentElement.lang || 'en';
  const known = currencyNames.get(language + code);
  if (known) return known;
  const [english, local] = ['en', language].map((each) =>
    simplify(new Intl.DisplayNames(each, { type: 'currency', fallback: 'none' }).of(code) ?? ''),
  );
  const names = [code.toLowerCase(), english, local, ...translate(english, usualNames)].filter(Boolean);
  currencyNames.set(language + code, names);
  return names;
}

/** All of them as `simplify` writes them. */
export interface MarketNames {
  symbol: string;
  /** Those by which it is known best. */
  usual: readonly string[];
  /** Everything that clients may call it, each word after a blank. */
  words: string;
  /** What they call a pair: the names of its first currency, each with all those of the second, without a blank. */
  pairs: readonly string[];
}

/** Clients search with each letter that they type. */
const read = new WeakMap<SymbolStoreItem, MarketNames>();

/** `usualNames` are those of the page's language. */
export function nameMarket(instrument: SymbolStoreItem, usualNames: UsualNames): MarketNames {
  const before = read.get(instrument);
  if (before) return before;
  const { symbolName, description, classification } = instrument;
  const symbol = withoutBlanks(toSearchable(symbolName));
  const english = ENGLISH_NAMES.filter((each) => each.some((start) => symbol.startsWith(start))).flat();
  const known = simplify([description, ...english].join(' '));
  const codes = (PAIRS.includes(classification.assetClass) && symbolName.match(/[A-Z]{3}/g)) || [];
  const currencies = codes.map((code) => nameCurrency(code, usualNames));
  const [base = [], quote = []] = currencies;
  const names = {
    symbol,
    usual: english.map(simplify),
    words: ` ${[known, ...translate(known, usualNames), ...currencies.flat()].join(' ')}`,
    pairs: base.flatMap((first) => quote.map((second) => withoutBlanks(first + second))),
  };
  read.set(instrument, names);
  return names;
}
