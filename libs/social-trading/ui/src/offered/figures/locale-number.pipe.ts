import { Pipe, type PipeTransform } from '@angular/core';
import { compactCurrencyFormat } from './presets';

const isNoNumber = (value: unknown) => value == null || Number.isNaN(Number(value));

/** "1.23K". Figures are alike in all languages. */
@Pipe({ name: 'localeNumber' })
export class LocaleNumberPipe implements PipeTransform {
  transform(value: number | string | null | undefined, options: Intl.NumberFormatOptions = compactCurrencyFormat.SHORT_NUMBER()) {
    return isNoNumber(value) ? '' : new Intl.NumberFormat('en', options).format(Number(value));
  }
}
