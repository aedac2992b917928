import { Pipe, type PipeTransform } from '@angular/core';
import { formatMoney } from '@wv/domains/shared/ui';

/** "A {amount} bonus" with the amount in its place. Without amount or currency the text stays as it is. */
export function replaceAmount(
  text: string,
  amount: number | null | undefined,
  currency: string | null | undefined,
  placeholder = '{amount}',
): string {
  return amount && currency ? text.replaceAll(placeholder, () => formatMoney(amount, currency, 'short')) : text;
}

@Pipe({ name: 'replaceAmount' })
export class ReplaceAmountPipe implements PipeTransform {
  readonly transform = replaceAmount;
}
