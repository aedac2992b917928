import { Component, computed, inject, input } from '@angular/core';
import { AccountFigures } from '@wv/domains/shared/client-trading/data-access';
import { MoneyPipe } from '@wv/domains/shared/ui';
import { type TradingAccount, UserStore } from '@wv/domains/shared/user';

/** The equity of an account: live for the active one, the last known figure for the others. */
@Component({
  selector: 'app-equity',
  imports: [MoneyPipe],
  template: '{{ equity() | money: account().currency.code : account().currency.decimalDigits }}',
  host: { class: 'num' },
})
export class EquityComponent {
  readonly account = input.required<TradingAccount>();
  private readonly active = inject(UserStore).tradingAccountId;
  private readonly figures = inject(AccountFigures);
  protected readonly equity = computed(() => {
    const { tradingAccountId, accountFinancialsDto } = this.account();
    return tradingAccountId === this.active() ? this.figures.equity() : accountFinancialsDto?.equity;
  });
}
