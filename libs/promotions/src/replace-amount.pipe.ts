import { Pipe, type PipeTransform } from '@angular/core';
import { ltrIsolate } from '@wv/core/util';
import { formatMoney } from '@wv/domains/shared/ui';

/** "A {amount} bonus" with the amount in its place. Without amount or currency the text stays as it is. */
export function replaceAmount(
  text: string,
  amount: number | null | undefined,
  currency: string | null | undefined,
  placeholder = '{amount}',
): string {
  if (!amount || !currency) return text;
  const money = formatMoney(amount, currency, 'short');
  // Between Arabic words, the currency would change sides.
  return text.replaceAll(placeholder, () => (document.dir === 'rtl' ? ltrIsolate(money) : money));
}

@Pipe({ name: 'replaceAmount' })
export class ReplaceAmountPipe implements PipeTransform {
  readonly transform = replaceAmount;
}
