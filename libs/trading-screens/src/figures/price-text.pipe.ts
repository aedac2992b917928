import { Pipe, type PipeTransform, inject } from '@angular/core';
import { SymbolsStore } from '@wv/domains/shared/client-trading/data-access';

const formats = new Map<number | undefined, Intl.NumberFormat>();

function formatOf(digits: number | undefined): Intl.NumberFormat {
  let format = formats.get(digits);
  if (!format) {
    format = new Intl.NumberFormat('en', { minimumFractionDigits: digits, maximumFractionDigits: digits ?? 8 });
    formats.set(digits, format);
  }
  return format;
}

/** `{{ 2341.1 | priceText: 'XAUUSD' }}` is "2,341.10": a price that doesn't tick, with the decimals of its instrument. */
@Pipe({ name: 'priceText', pure: false })
export class PriceTextPipe implements PipeTransform {
  private readonly symbols = inject(SymbolsStore);
  /** Asked at every tick of the row, while the price mostly stays. */
  private last: { price?: number; digits?: number; text: string } = { text: '' };

  transform(price: number | null | undefined, symbol: string): string {
    if (!price) return '';
    const digits = this.symbols.getSymbol(symbol)?.noOfDecimals;
    if (price !== this.last.price || digits !== this.last.digits)
      this.last = { price, digits, text: formatOf(digits).format(price) };
    return this.last.text;
  }
}
