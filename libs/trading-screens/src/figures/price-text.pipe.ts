import { Pipe, PipeTransform, inject } from '@angular/core';
import { SymbolsStore } from '@wv/domains/shared/client-trading/data-access';

/** `{{ 2341.1 | priceText: 'XAUUSD' }}` is "2,341.10": a price that stands still, with the decimals of its instrument. */
@Pipe({ name: 'priceText', pure: false })
export class PriceTextPipe implements PipeTransform {
  private readonly symbols = inject(SymbolsStore);

  transform(price: number | null | undefined, symbol: string): string {
    if (!price) return '';
    const digits = this.symbols.getSymbol(symbol)?.noOfDecimals;
    return price.toLocaleString('en', { minimumFractionDigits: digits, maximumFractionDigits: digits ?? 8 });
  }
}
