import type { HoursName } from './hours.ts';

export interface Instrument {
  name: string;
  id: number;
  description: string;
  assetClass: string;
  categories: string[];
  /** Where it started from; it wanders around this price. */
  price: number;
  digits: number;
  /** The step between its prices, where that is more than one unit of the last digit. */
  tick?: number;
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

export type Kind = Omit<Instrument, 'name' | 'id' | 'description' | 'price' | 'seed' | 'walks' | 'priority'>;
export type Row = [name: string, description: string, price: number, changes?: Partial<Kind>];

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
export const forex: Kind = {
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
export const metals: Kind = {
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
export const energies: Kind = {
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
export const commodities: Kind = {
  ...energies,
  assetClass: 'COMMODITIES',
  categories: ['Agriculture'],
  contractSize: 10,
  swing: 0.012,
  spread: 12,
  leverage: 50,
  unit: 'tonnes',
};
export const indices: Kind = {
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
export const themes: Kind = {
  ...indices,
  assetClass: 'THEMATIC_INDICES',
  categories: ['Themes'],
  digits: 2,
  swing: 0.012,
  spread: 80,
  hours: 'america',
  leverage: 20,
};
export const coins: Kind = {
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
export const stocks: Kind = {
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

/** Priced and settled in one currency. */
export const priced = (currency: string) => ({ baseCurrency: currency, marginCurrency: currency, profitCurrency: currency });
