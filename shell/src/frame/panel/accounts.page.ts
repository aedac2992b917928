import { DecimalPipe } from '@angular/common';
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslocoPipe } from '@jsverse/transloco';
import { BadgeComponent } from '@wv/design-system/badge';
import { TabButtonComponent } from '@wv/design-system/tab-button';
import { AccountFigures } from '@wv/domains/shared/client-trading/data-access';
import { MoneyPipe } from '@wv/domains/shared/ui';
import { SidebarHeaderComponent, SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { type TradingAccount, UserStore, removeCopyTradingAccounts } from '@wv/domains/shared/user';
import { EquityComponent } from '../equity';

/** The figures of the account in use, and the others to change to. */
@Component({
  selector: 'app-accounts',
  imports: [
    BadgeComponent,
    DecimalPipe,
    EquityComponent,
    IonContent,
    IonHeader,
    MoneyPipe,
    SidebarHeaderComponent,
    TabButtonComponent,
    TranslocoPipe,
  ],
  templateUrl: './accounts.page.html',
  styleUrl: './accounts.page.css',
})
export class AccountsPage {
  protected readonly user = inject(UserStore);
  protected readonly account = this.user.currentAccount;
  protected readonly isReal = this.user.currentAccountReal;
  /** Whose accounts are listed: those of the kind in use, until the client looks at the others. */
  protected readonly showsReal = linkedSignal(() => this.isReal());
  protected readonly groups = computed(() => [
    { text: 'account_real', isReal: true, accounts: removeCopyTradingAccounts(this.user.realAccounts() ?? []) },
    { text: 'account_demo', isReal: false, accounts: removeCopyTradingAccounts(this.user.demoAccounts() ?? []) },
  ]);
  protected readonly shown = computed(() => this.groups().find(({ isReal }) => isReal === this.showsReal())?.accounts ?? []);
  protected readonly figures = inject(AccountFigures);
  protected readonly amounts = [
    { text: 'accounts_balance', value: this.figures.balance },
    { text: 'accounts_margin', value: this.figures.usedMargin },
    { text: 'accounts_free_margin', value: this.figures.freeMargin },
  ];
  private readonly sidebar = inject(SidebarService);

  constructor() {
    // The figures of the account in use come by themselves.
    this.user.loadFinancialData().subscribe({ error: () => undefined }); // logged where it arose
  }

  protected change({ tradingAccountId }: TradingAccount): void {
    if (tradingAccountId !== this.user.tradingAccountId()) this.user.setActiveAccount(tradingAccountId);
    void this.sidebar.close();
  }
}
