import { Pipe, type PipeTransform } from '@angular/core';
import { formatMoney } from './money';

/** `{{ 12.5 | money: 'EUR' }}` */
@Pipe({ name: 'money' })
export class MoneyPipe implements PipeTransform {
  transform(amount: number | null | undefined, currency: string, digits?: number, signed = false): string {
    return amount == null ? '' : formatMoney(amount, currency, digits, signed);
  }
}
