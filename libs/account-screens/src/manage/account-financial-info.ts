import { Component, computed, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import type { SwitcherAccount } from '@members-area/data-access-account-management';
import { creditTextOf } from '@wv/domains/shared/client-trading/data-access';
import { PnlValueComponent, formatMoney, writePercent } from '@wv/domains/shared/ui';

const NONE = '–';

/** The figures of an account at a glance; a dash where there is none, or none to show. */
@Component({
  selector: 'app-account-financial-info',
  imports: [PnlValueComponent, TranslocoPipe],
  template: `
    <dl>
      <div>
        <dt>{{ 'view_account_info_unrealised_pl' | transloco }}</dt>
        <dd class="num">
          @if (account().hidePnl) {
            –
          } @else {
            <wv-pnl-value [pnl]="account().floatingPnL" [accountCurrencyInfo]="currency()" />
          }
        </dd>
      </div>
      @for (figure of figures(); track figure.text) {
        <div>
          <dt>{{ figure.text | transloco }}</dt>
          <dd class="num" [class.negative-text]="figure.value.startsWith('−')">{{ figure.value }}</dd>
        </div>
      }
    </dl>
  `,
  styleUrl: './account-financial-info.css',
})
export class AccountFinancialInfoComponent {
  readonly account = input.required<SwitcherAccount>();
  protected readonly currency = computed(() => {
    const { code, decimalDigits } = this.account().currency;
    return { code, digitsInfo: `1.${decimalDigits}-${decimalDigits}` };
  });

  protected readonly figures = computed(() => {
    const { balance, credit, currency, freeMargin, hidePnl, leverage, margin, marginLevel } = this.account();
    const write = (amount?: number) => (amount === undefined ? NONE : formatMoney(amount, currency.code, currency.decimalDigits));
    return [
      { text: 'view_account_info_balance', value: write(balance) },
      { text: 'view_account_info_margin', value: write(margin) },
      { text: 'view_account_info_freeMargin', value: hidePnl ? NONE : write(freeMargin) },
      { text: 'view_account_info_marginLevel', value: marginLevel && !hidePnl ? writePercent(marginLevel, 1) : NONE },
      ...(credit !== undefined ? [{ text: creditTextOf(this.account()), value: write(credit) }] : []),
      { text: 'view_account_info_leverage', value: `1:${leverage}` },
    ];
  });
}
