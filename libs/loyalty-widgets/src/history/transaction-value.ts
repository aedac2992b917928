import { Component, computed, inject, input } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { type ClientTransaction, WVCCalculationType, WVCTransactionType } from '@members-area/data-access-loyalty-program';
import { HintComponent, WvcValueFormatPipe, injectCoinFormula } from '@members-area/loyalty-ui';
import { isGain, sourceOf } from './transaction-texts';

/** The coins that a transaction brought or took; for what it brought, also why. */
@Component({
  selector: 'lp-transaction-value',
  imports: [HintComponent, WvcValueFormatPipe],
  template: `
    <span class="num">{{ transaction().totalWVCs | wvcValueFormat: (isGain() ? '+' : '−') }}</span>
    @if (isGain()) {
      <lp-hint [text]="reason()" />
    }
  `,
  styles: `
    :host {
      font-weight: 600;
      white-space: nowrap;
    }
  `,
})
export class TransactionValueComponent {
  readonly transaction = input.required<ClientTransaction>();
  private readonly texts = inject(TranslocoService);
  private readonly formula = injectCoinFormula();
  protected readonly isGain = computed(() => isGain(this.transaction().type));
  protected readonly reason = computed(() => {
    const { type, calculationType, formulaVersion } = this.transaction();
    const source =
      type === WVCTransactionType.AddedByAdmin ? 'velto_home_transactionHistory_addedByAdmin' : sourceOf(this.transaction());
    if (source) return this.texts.translate(source);
    return this.formula.write(calculationType === WVCCalculationType.Forex, formulaVersion);
  });
}
