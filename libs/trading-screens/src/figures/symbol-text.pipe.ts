import { Pipe, type PipeTransform, inject } from '@angular/core';
import { SymbolsStore } from '@wv/domains/shared/client-trading/data-access';

/** `{{ 'XAUUSD' | symbolText }}` is an instrument as clients know it. Impure, since the instruments may come later. */
@Pipe({ name: 'symbolText', pure: false })
export class SymbolTextPipe implements PipeTransform {
  private readonly symbols = inject(SymbolsStore);

  transform(symbol: string): string {
    return this.symbols.getSymbol(symbol)?.symbolDisplayName ?? symbol;
  }
}
