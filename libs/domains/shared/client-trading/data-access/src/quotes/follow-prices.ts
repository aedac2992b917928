import { DestroyRef, type Signal, effect, inject } from '@angular/core';
import type { TickRequestSource } from '@wv/domains/shared/client-trading/worker';
import { AbstractTicksService } from './abstract-ticks.service';

/**
 * Keeps the prices of these instruments live in `SymbolsStore` as long as the component lives:
 * `followPrices(TickRequestSource.Watchlist, this.symbolsInView)`.
 */
export function followPrices(source: TickRequestSource, symbols: Signal<readonly string[]>): void {
  const [ticks, viewer] = [inject(AbstractTicksService), {}];
  effect(() => ticks.show(viewer, source, symbols()));
  inject(DestroyRef).onDestroy(() => ticks.hide(viewer));
}
