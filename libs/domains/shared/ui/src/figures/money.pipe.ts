import { Pipe, type PipeTransform } from '@angular/core';
import { type Digits, formatMoney } from './money';

/** `{{ 12.5 | money: 'EUR' }}` */
@Pipe({ name: 'money' })
export class MoneyPipe implements PipeTransform {
  transform(amount: number | null | undefined, currency: string, digits?: Digits, signed = false): string {
    return amount == null ? '' : formatMoney(amount, currency, digits, signed);
  }
}
