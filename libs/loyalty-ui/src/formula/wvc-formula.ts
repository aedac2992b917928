import { Component, computed, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import type { WVCCalculation } from '@members-area/data-access-loyalty-program';
import { NumberAbbreviationPipe } from '../figures';
import { type FormulaTerm, TERM_TEXTS, colourOfTerm, injectCoinFormula } from './coin-formula';
import { LPBadgeComponent } from './term-badge';

/** How the coins of a trade are counted, with its figures, or in words where there are none. */
@Component({
  selector: 'lp-wvc-formula',
  imports: [LPBadgeComponent, TranslocoPipe],
  template: `
    @if (formatAsText()) {
      {{ formula.write(isForex(), version()) }}
    } @else {
      <lp-badge>{{ 'velto_redeemNow_wvc' | transloco }}</lp-badge>
    }
    @for (term of terms(); track term) {
      <span>
        <i>{{ $first ? '=' : '×' }}</i>
        @if (term === 'coefficient') {
          <span class="fraction">
            <lp-badge [class]="colourOf(term, isForex())">{{ valueOf(term) ?? (texts[term] | transloco) }}</lp-badge>
            <small>1M</small>
          </span>
        } @else {
          <lp-badge [class]="colourOf(term, isForex())">{{ valueOf(term) ?? (texts[term] | transloco) }}</lp-badge>
        }
      </span>
    }
  `,
  styles: `
    :host,
    span {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: var(--spacing-sm);
    }
    i {
      color: var(--text-500);
      font-style: normal;
    }
    .fraction {
      flex-direction: column;
      gap: var(--spacing-xxs);
    }
    small {
      padding-inline: var(--spacing-md);
      border-block-start: 1px solid var(--text-500);
      font: 500 var(--type-xs);
    }
  `,
  host: { dir: 'ltr' },
})
export class WVCFormulaComponent {
  readonly formulaData = input<WVCCalculation['parameters']>();
  readonly isForex = input(false);
  readonly version = input<number>();
  /** In one line of words, whatever the figures. */
  readonly formatAsText = input(false);
  protected readonly formula = injectCoinFormula();
  protected readonly texts = TERM_TEXTS;
  protected readonly colourOf = colourOfTerm;
  protected readonly terms = computed(() => (this.formatAsText() ? [] : this.formula.termsOf(this.isForex(), this.version())));

  protected valueOf(term: FormulaTerm): string | undefined {
    const value = this.formulaData()?.[term];
    return term === 'contractSize'
      ? new NumberAbbreviationPipe().transform(value, 'noDecimals', '') || undefined
      : value?.toString();
  }
}
