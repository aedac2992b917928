import { Component, booleanAttribute, computed, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { formatMoney, writePercent } from '@wv/domains/shared/ui';
import { writeNumber } from '../../figures';

export type ValueType = 'currency' | 'percentage' | 'number';

export interface KeyValue {
  /** A percentage is a part of 1: 0.2 is 20%. */
  number?: number;
  type?: ValueType;
  /** The value stands above its caption. */
  reversed?: boolean;
  /** Of an amount. */
  currency?: string;
  /** Decimals. */
  digits?: number;
}

/** A caption and its value, written after the value's type. */
@Component({
  selector: 'common-key-value-option',
  imports: [TranslocoPipe],
  template: `
    <div [class]="'option ' + optionContainerClass()" [class.reversed]="isReversed()">
      <span [class]="'key ' + keyClass()"
        >{{ bypassTranslation() ? key() : (key() | transloco) }}{{ hasDelimiter() ? delimiter() : '' }}</span
      >
      <span [class]="'value num ' + valueClass()" [style.font-size]="valueTextSize()" [style.font-weight]="valueFontWeight()">{{
        written()
      }}</span>
    </div>
  `,
  styleUrl: './key-value-option.css',
})
export class KeyValueOptionComponent {
  readonly key = input('');
  readonly value = input<KeyValue>();
  readonly text = input<string>();
  readonly valueType = input<ValueType>();
  readonly isEmpty = input(false);
  readonly isReversed = input(false);
  readonly hasDelimiter = input(false, { transform: booleanAttribute });
  readonly delimiter = input(':');
  readonly optionContainerClass = input('');
  readonly keyClass = input('');
  readonly valueClass = input('');
  readonly valueFontWeight = input<string>();
  readonly valueTextSize = input<string>();
  readonly bypassTranslation = input(false);

  protected readonly written = computed(() => {
    const { number, currency = 'USD', digits } = this.value() ?? {};
    if (this.isEmpty()) return '–';
    if (number === undefined) return this.text() ?? '–';
    const type = this.valueType() ?? this.value()?.type;
    if (type === 'currency') return formatMoney(number, currency, digits);
    return type === 'percentage'
      ? writePercent(number * 100, digits)
      : writeNumber(number, digits === undefined ? undefined : `1.${digits}-${digits}`);
  });
}
