import { Component, computed, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import {
  AccountFigures,
  OpenPositionsStore,
  SymbolsStore,
  chargesCommission,
  creditTextOf,
} from '@wv/domains/shared/client-trading/data-access';
import { PnlValueComponent, formatMoney, writePercent } from '@wv/domains/shared/ui';
import { UserStore } from '@wv/domains/shared/user';

/** What the account is worth while positions are open: a line under the table on desktop, the open profit first on phones. */
@Component({
  selector: 'app-account-line',
  imports: [PnlValueComponent, TranslocoPipe],
  template: `
    <dl>
      <div class="profit">
        <dt>
          {{ 'account_open_profit' | transloco }}
          @if (isCommissionDue()) {
            · {{ 'commission_not_included' | transloco }}
          }
        </dt>
        <dd><wv-pnl-value [pnl]="figures.profit()" [accountCurrencyInfo]="currency()" /></dd>
      </div>
      @for (entry of entries(); track entry.text) {
        <div [class]="entry.place">
          <dt>{{ entry.text | transloco }}</dt>
          <dd class="num">{{ entry.value }}</dd>
        </div>
      }
    </dl>
  `,
  styleUrl: './account-line.css',
})
export class AccountLineComponent {
  protected readonly figures = inject(AccountFigures);
  private readonly user = inject(UserStore);
  private readonly positions = inject(OpenPositionsStore);
  private readonly symbols = inject(SymbolsStore);
  protected readonly currency = this.user.accountCurrencyInfo;
  /** For an open position: only its result counts it. */
  protected readonly isCommissionDue = computed(() =>
    this.positions.openPositionsEntities().some(({ symbol }) => {
      const instrument = this.symbols.areCurrent() ? this.symbols.getSymbol(symbol) : undefined;
      return !!instrument && chargesCommission(instrument);
    }),
  );
  protected readonly entries = computed(() => {
    const { balance, credit, equity, usedMargin, freeMargin, marginLevel } = this.figures;
    const money = (amount: number | undefined) =>
      amount === undefined ? '–' : formatMoney(amount, this.currency().code, this.user.accountCurrencyDecimalDigits());
    const level = marginLevel();
    return [
      { text: 'account_balance', value: money(balance()), place: 'not-small' },
      ...(credit() ? [{ text: creditTextOf(this.user.currentAccount()), value: money(credit()), place: 'not-small' }] : []),
      { text: 'account_equity', value: money(equity()), place: 'wide' },
      { text: 'account_margin', value: money(usedMargin()), place: 'wide' },
      { text: 'account_free_margin', value: money(freeMargin()), place: '' },
      { text: 'account_margin_level', value: level === undefined ? '–' : writePercent(level, 1), place: '' },
    ];
  });
}
