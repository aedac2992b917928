import { Service, computed, inject, signal } from '@angular/core';
import { environment } from '@wv/core/config';
import type { SymbolStoreItem } from '../symbols/symbol-store-item';
import { SymbolsStore } from '../symbols/symbols.store';

/** The instrument in view of one chart or dialog: its own, or the one selected everywhere. */
@Service({ autoProvided: false })
export class ChartContextService {
  private readonly store = inject(SymbolsStore);
  private readonly own = signal<string | undefined>(undefined);

  readonly selectedSymbol = computed(
    () => (environment.featureFlags.enableIndependentSymbolModalTracking && this.own()) || this.store.selectedSymbol(),
  );
  readonly selectedSymbolInfo = computed((): SymbolStoreItem | undefined => this.store.getSymbol(this.selectedSymbol() ?? ''));

  setSelectedSymbol(symbolName?: string): void {
    this.own.set(symbolName);
  }
}
