import { Component, computed, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { AccountSwitcher } from '@members-area/data-access-account-management';
import { PANEL_PATHS, type PanelPath } from '@wv/core/config';
import { ButtonComponent } from '@wv/design-system/button';
import { ClipboardDirective } from '@wv/design-system/clipboard';
import { IconComponent } from '@wv/design-system/icon';
import { creditTextOf } from '@wv/domains/shared/client-trading/data-access';
import { formatMoney, writePercent } from '@wv/domains/shared/ui';
import { PANEL_PARTS, PanelPageDirective, type SidenavPage } from '@wv/domains/shared/ui-features/sidebar';

interface Entry {
  /** The key of its label. */
  text: string;
  value: string;
  /** What was won or lost. */
  change?: number;
  canBeCopied?: boolean;
  /** Where it is changed. */
  form?: PanelPath | (() => Promise<SidenavPage>);
}

const renaming = () => import('../settings/rename-trading-account').then((page) => page.RenameTradingAccountComponent);

/** All that is known of the active account. */
@Component({
  selector: 'app-account-information',
  imports: [...PANEL_PARTS, ButtonComponent, ClipboardDirective, IconComponent, PanelPageDirective, TranslocoPipe],
  templateUrl: './account-information.html',
  styleUrl: './account-information.css',
})
export class AccountInformationComponent {
  private readonly account = inject(AccountSwitcher).activeAccount;

  protected readonly entries = computed((): Entry[] => {
    const account = this.account();
    if (!account) return [];
    const { currency, eligibleActions, floatingPnL: change, marginLevel } = account;
    const amount = (value?: number) => (value === undefined ? '' : formatMoney(value, currency.code));
    return [
      { text: 'view_account_info__server', value: account.serverName, canBeCopied: true },
      { text: 'view_account_info_mtID', value: String(account.tradingAccountId), canBeCopied: true },
      ...(eligibleActions?.update_account_name
        ? [{ text: 'view_account_info_accountName', value: account.name, form: renaming }]
        : []),
      {
        text: 'view_account_info_leverage',
        value: `1:${account.leverage}`,
        form: eligibleActions?.change_leverage ? PANEL_PATHS.changeLeverage : undefined,
      },
      {
        text: 'view_account_info_unrealised_pl',
        value: change === undefined ? '' : formatMoney(change, currency.code, undefined, true),
        change,
      },
      { text: 'view_account_info_equity', value: amount(account.equity) },
      { text: 'view_account_info_balance', value: amount(account.balance) },
      { text: creditTextOf(account), value: amount(account.credit) },
      { text: 'view_account_info_margin', value: amount(account.margin) },
      { text: 'view_account_info_freeMargin', value: amount(account.freeMargin) },
      { text: 'view_account_info_marginLevel', value: marginLevel === undefined ? '' : writePercent(marginLevel, 1) },
    ];
  });
}
