import { DecimalPipe } from '@angular/common';
import { Component, computed, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import type { SwitcherAccount } from '@members-area/data-access-account-management';
import { MoneyPipe, PnlValueComponent } from '@wv/domains/shared/ui';

/** The figures of an account at a glance; a dash where there is none, or none to show. */
@Component({
  selector: 'app-account-financial-info',
  imports: [DecimalPipe, MoneyPipe, PnlValueComponent, TranslocoPipe],
  templateUrl: './account-financial-info.html',
  styleUrl: './account-financial-info.css',
})
export class AccountFinancialInfoComponent {
  readonly account = input.required<SwitcherAccount>();
  protected readonly currency = computed(() => {
    const { code, decimalDigits } = this.account().currency;
    return { code, digitsInfo: `1.${decimalDigits}-${decimalDigits}` };
  });
  protected readonly profit = computed(() => (this.account().hidePnl ? undefined : this.account().floatingPnL));
  protected readonly marginLevel = computed(() => (this.account().hidePnl ? undefined : this.account().marginLevel));
  protected readonly amounts = computed(() => {
    const { balance, credit, freeMargin, hidePnl, margin } = this.account();
    return [
      { text: 'view_account_info_balance', value: balance },
      { text: 'view_account_info_margin', value: margin || undefined },
      { text: 'view_account_info_freeMargin', value: hidePnl ? undefined : freeMargin },
      { text: 'view_account_info_credit', value: credit },
    ];
  });
}
