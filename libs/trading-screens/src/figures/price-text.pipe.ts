import { Pipe, type PipeTransform, inject } from '@angular/core';
import { getDecimals } from '@qk/trading-math';
import { SymbolsStore } from '@wv/domains/shared/client-trading/data-access';
import { writeFixed } from '@wv/domains/shared/ui';

/**
 * `{{ 2341.1 | priceText: 'XAUUSD' }}` is "2,341.10": a price that doesn't tick, with the decimals of its instrument. Impure,
 * since the instruments may come later than the price.
 */
@Pipe({ name: 'priceText', pure: false })
export class PriceTextPipe implements PipeTransform {
  private readonly symbols = inject(SymbolsStore);

  transform(price: number | null | undefined, symbol: string): string {
    if (!price) return '';
    return writeFixed(price, this.symbols.getSymbol(symbol)?.noOfDecimals ?? getDecimals(price));
  }
}
