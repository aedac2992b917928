import type { Injector } from '@angular/core';
import { valuesOf } from '@wv/core/util';
import { UserStore } from '@wv/domains/shared/user';
import { EMPTY, type Observable, filter, map, merge, take, timeout, timer } from 'rxjs';
import { getForexSuffix, getIntermediateSymbols } from '../conversion/conversion-chain';
import type { SymbolStoreItem } from '../symbols/symbol-store-item';
import { SymbolsStore } from '../symbols/symbols.store';

/** In ms. A market that says nothing must not hold up the others. */
const LONGEST_WAIT = 5000;

const once = (isReady: () => boolean, injector: Injector): Observable<void> =>
  valuesOf(isReady, injector).pipe(
    filter(Boolean),
    map(() => undefined),
  );

/** Emits once all of these have their price and their previous close, after 5 seconds in any case. */
export function waitForPrices(symbolIds: readonly number[], symbols: SymbolsStore, injector: Injector): Observable<void> {
  if (!symbolIds.length) return EMPTY;
  const isPriced = ({ bidAsk, previousClose }: SymbolStoreItem) => !!bidAsk() && previousClose() !== undefined;
  const allPriced = once(() => symbolIds.flatMap(symbols.getSymbolsById).every(isPriced), injector);
  return merge(allPriced, timer(LONGEST_WAIT).pipe(map(() => undefined))).pipe(take(1));
}

/** Emits once the prices that convert this instrument's profit are there; fails after `longestWait` ms, if that is given. */
export function waitForIntermediateSymbolPrices(
  { symbolName, baseSymbolName, profitCalculationMode, profitCurrency }: SymbolStoreItem,
  injector: Injector,
  longestWait?: number,
): Observable<void> {
  const symbols = injector.get(SymbolsStore);
  const { code } = injector.get(UserStore).accountCurrencyInfo();
  const suffix = getForexSuffix(symbolName, baseSymbolName, profitCalculationMode);
  const chain = getIntermediateSymbols(symbolName, symbols, code, suffix, profitCurrency);
  const priced = once(() => chain.every(({ name }) => !symbols.getSymbol(name) || symbols.getSymbol(name)?.bidAsk()), injector);
  return priced.pipe(take(1), longestWait === undefined ? (wait) => wait : timeout(longestWait));
}
