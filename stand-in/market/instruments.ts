import { pairs, swingOf } from './currencies.ts';
import {
  type Instrument,
  type Kind,
  type Row,
  coins,
  commodities,
  energies,
  forex,
  indices,
  metals,
  priced,
  stocks,
  themes,
} from './kinds.ts';
import { seedOf } from '../random.ts';
import { inventedStocks, owned, turbo, wellKnown } from './stocks.ts';

export type { Instrument };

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
  ['CORN', 'US corn', 451.25, { expires: true, spread: 50, tick: 0.25 }],
  ['COTTON', 'US cotton', 74.62, { expires: true }],
  ['SOYBEAN', 'US soybeans', 1162.5, { expires: true, spread: 60 }],
  ['SUGAR', 'Raw sugar', 19.42, { expires: true, spread: 4 }],
  ['WHEAT', 'US wheat', 584.75, { expires: true, spread: 40 }],
];
const euro = priced('EUR');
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
  ['SHIBUSD', 'Shiba Inu / US Dollar', 0.00002451, { digits: 8, spread: 6, contractSize: 1_000_000, swing: 0.05 }],
  ['BTCEUR', 'Bitcoin / Euro', 56358, { ...euro, spread: 3900 }],
  ['ETHEUR', 'Ethereum / Euro', 3109.6, { ...euro, spread: 360 }],
];
/** Instruments in a special state, so that screens can show it. */
const special: Record<string, Partial<Kind>> = {
  USDTRY: { tradeMode: 'CLOSE_ONLY' },
  EURTRY: { tradeMode: 'DISABLED' },
  VIX: { tradeMode: 'LONG_ONLY' },
  GBPTRY: { tradeMode: 'SHORT_ONLY' },
  USDHKD: { visibility: 'CONVERSION' },
  GBPILS: { visibility: 'INTERNAL' },
};

const SIZE = 1500;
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
      const traits = { ...kind, ...changes, ...special[name] };
      const seed = seedOf(name.replace(/\.\w$/, ''));
      const walks: Instrument['walks'] =
        kind === forex
          ? [
              [seedOf(traits.baseCurrency), swingOf(traits.baseCurrency)],
              [seedOf(traits.profitCurrency), -swingOf(traits.profitCurrency)],
            ]
          : [[seed, traits.swing * 0.8]];
      return [name, { ...traits, name, id: 1001 + at, description, price, seed, walks, priority: at + 1 }];
    }),
);
