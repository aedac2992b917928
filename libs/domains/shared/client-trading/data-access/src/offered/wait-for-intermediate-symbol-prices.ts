import type { Injector } from '@angular/core';
import { UserStore } from '@wv/domains/shared/user';
import { type Observable, take, timeout } from 'rxjs';
import { getForexSuffix } from '../conversion/conversion-chain';
import type { SymbolStoreItem } from '../symbols/symbol-store-item';
import { SymbolsStore } from '../symbols/symbols.store';
import { once } from '../watchlists/wait-for-prices';
import { getIntermediateSymbols } from './intermediate-symbols';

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
