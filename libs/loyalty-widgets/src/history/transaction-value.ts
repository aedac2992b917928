import { Component, computed, inject, input } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { WVCCalculationType, earnTransactionTypes, tooltipTranslationKeys } from '@members-area/data-access-loyalty-program';
import { HintComponent, WvcValueFormatPipe, injectCoinFormula } from '@members-area/loyalty-ui';
import { textOfSource } from './transaction-texts';

/** The coins that a transaction brought or took; for what it brought, also why. */
@Component({
  selector: 'lp-transaction-value',
  imports: [HintComponent, WvcValueFormatPipe],
  template: `
    <span class="num">{{ value() | wvcValueFormat: (isGain() ? '+' : '−') : digits() }}</span>
    @if (isGain()) {
      <lp-hint [text]="reason()" />
    }
  `,
  styles: `
    :host {
      font-weight: 600;
      white-space: nowrap;
    }
    lp-hint {
      pointer-events: auto;
    }
  `,
})
export class TransactionValueComponent {
  readonly value = input.required<number>();
  /** Of the transaction. */
  readonly type = input.required<string>();
  readonly formulaType = input<string>();
  readonly formulaVersion = input<number>();
  readonly systemSource = input<string>();
  /** After the point, for all in a list. */
  readonly digits = input<0 | 2>();
  private readonly texts = inject(TranslocoService);
  private readonly formula = injectCoinFormula();
  protected readonly isGain = computed(() => earnTransactionTypes.includes(this.type()));
  protected readonly reason = computed(() => {
    const source = tooltipTranslationKeys[this.type()] ?? textOfSource(this.systemSource());
    if (source) return this.texts.translate(source);
    return this.formula.write(this.formulaType() === WVCCalculationType.Forex, this.formulaVersion());
  });
}
