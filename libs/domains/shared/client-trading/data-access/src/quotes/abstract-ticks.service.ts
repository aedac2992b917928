import { DestroyRef, Service, type Signal, effect, inject } from '@angular/core';
import type { TickRequestSource } from '@wv/domains/shared/client-trading/worker';
import { TicksService } from './ticks.service';

/** The live prices. Tests and other pages may put their own in its place. */
@Service({ factory: () => inject(TicksService) })
export abstract class AbstractTicksService {
  /** Names everything that one part of a screen shows now, replacing what it named before. */
  abstract show(viewer: object, source: TickRequestSource, symbols: readonly string[]): void;
  abstract hide(viewer: object): void;
}

/**
 * Keeps the prices of these instruments live in `SymbolsStore` as long as the component lives:
 * `followPrices(TickRequestSource.Watchlist, this.symbolsInView)`.
 */
export function followPrices(source: TickRequestSource, symbols: Signal<readonly string[]>): void {
  const ticks = inject(AbstractTicksService);
  const viewer = {};
  effect(() => ticks.show(viewer, source, symbols()));
  inject(DestroyRef).onDestroy(() => ticks.hide(viewer));
}
