import type { SymbolStoreItem } from '@wv/domains/shared/client-trading/data-access';
import { findMarkets } from './find-markets';

const markets = [
  ['XAUEUR', 'Gold / Euro', 40],
  ['EURUSD', 'Euro / US Dollar', 1],
  ['USOIL', 'West Texas crude oil', 9],
  ['GOLDX', 'Gold miners', 300],
  ['EURUSD.x', 'Euro / US Dollar', 500],
  ['XAUUSD', 'Gold / US Dollar', 3],
].map(([symbolName, description, priority]) => ({ symbolName, description, priority }) as SymbolStoreItem);

it.each([
  ['', ['EURUSD', 'XAUUSD', 'USOIL', 'XAUEUR', 'GOLDX', 'EURUSD.x']],
  ['eur/usd', ['EURUSD', 'EURUSD.x']],
  ['gold', ['GOLDX', 'XAUUSD', 'XAUEUR']],
  [' crude oil ', ['USOIL']],
  ['usd', ['EURUSD', 'XAUUSD', 'EURUSD.x']],
  ['zzz', []],
])('answers "%s" with the likeliest markets first', (search, names) => {
  expect(findMarkets(markets, search).map(({ symbolName }) => symbolName)).toEqual(names);
});

it('puts what the client watches before others that fit equally well', () => {
  const numbered = markets.map((market, at) => ({ ...market, symbolId: at }));
  const found = (term: string) => findMarkets(numbered, term, [2, 0, 2]).map(({ symbolName }) => symbolName);
  expect([found('').slice(0, 3), found('gold')]).toEqual([
    ['USOIL', 'XAUEUR', 'EURUSD'],
    ['GOLDX', 'XAUEUR', 'XAUUSD'],
  ]);
});
