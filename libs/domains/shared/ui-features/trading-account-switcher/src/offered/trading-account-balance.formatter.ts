import { Service } from '@angular/core';
import { formatMoney } from '@wv/domains/shared/ui';
import type { TradingAccount } from '@wv/domains/shared/user';

/** An account's money in words; a dash while it is unknown. */
@Service()
export class TradingAccountBalanceFormatter {
  getAccountBalance({ accountFinancialsDto, currency }: TradingAccount): string {
    const balance = accountFinancialsDto?.balance;
    return balance === undefined ? '-' : formatMoney(balance, '', currency.decimalDigits).trim();
  }

  getAccountCurrency({ currency }: TradingAccount): string {
    return currency.code;
  }

  getAccountBalanceWithCurrency(account: TradingAccount): string {
    return `${this.getAccountBalance(account)} ${this.getAccountCurrency(account)}`;
  }
}
