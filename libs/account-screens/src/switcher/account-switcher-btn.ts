import { Component, computed, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { AccountSwitcher, AccountType } from '@members-area/data-access-account-management';
import { PANEL_PATHS } from '@wv/core/config';
import { BadgeComponent } from '@wv/design-system/badge';
import { IconComponent } from '@wv/design-system/icon';
import { SkeletonComponent } from '@wv/design-system/skeleton';
import { SocialTradingStatus } from '@wv/domains/shared/config';
import { MoneyPipe, PnlValueComponent } from '@wv/domains/shared/ui';
import { PanelPageDirective } from '@wv/domains/shared/ui-features/sidebar';
import { UserStore } from '@wv/domains/shared/user';
import { type AccountBadge, badgeOfAccount } from './social-trading-badge';

/** The account in use with its money, for the header; it leads to all accounts. */
@Component({
  selector: 'app-account-switcher-btn',
  imports: [BadgeComponent, IconComponent, MoneyPipe, PanelPageDirective, PnlValueComponent, SkeletonComponent, TranslocoPipe],
  templateUrl: './account-switcher-btn.html',
  styleUrl: './account-switcher-btn.css',
})
export class AccountSwitcherBtnComponent {
  private readonly switcher = inject(AccountSwitcher);
  protected readonly account = this.switcher.activeAccount;
  protected readonly currency = inject(UserStore).accountCurrencyInfo;
  protected readonly accounts = PANEL_PATHS.accounts;
  protected readonly badge = computed((): AccountBadge => {
    const { type = AccountType.Real, socialTradingStatus = null } = this.account() ?? {};
    // Its money isn't the client's own, so it never looks like that of a real account.
    if (socialTradingStatus === SocialTradingStatus.Competition) return { text: 'view_account_info_competition', tone: 'quiet' };
    return badgeOfAccount(socialTradingStatus, type === AccountType.Real);
  });
  /** The money shown may still lack the open positions, or be that of another account. */
  protected readonly isWaiting = computed(() => this.switcher.loadingOpenPositions() || !!this.account()?.hidePnl);
}
