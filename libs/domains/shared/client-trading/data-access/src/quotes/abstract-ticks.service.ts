import { Service, inject } from '@angular/core';
import type { TickRequestSource } from '@wv/domains/shared/client-trading/worker';
import { TicksService } from './ticks.service';

/** Keeps prices live in `SymbolsStore`. It stands for `TicksService`, so that a test or another page can provide its own. */
@Service({ factory: (): AbstractTicksService => inject(TicksService) })
export abstract class AbstractTicksService {
  /** Keeps these prices live for a viewer, in place of those that it asked for before. Any object can be the viewer. */
  abstract show(viewer: object, source: TickRequestSource, symbols: readonly string[]): void;
  /** The viewer needs no prices any more. */
  abstract hide(viewer: object): void;
}
