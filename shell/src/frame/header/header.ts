import { Component, computed, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { BadgeComponent } from '@wv/design-system/badge';
import { IconComponent } from '@wv/design-system/icon';
import { SkeletonComponent } from '@wv/design-system/skeleton';
import { AccountFigures } from '@wv/domains/shared/client-trading/data-access';
import { MoneyPipe, PnlValueComponent } from '@wv/domains/shared/ui';
import { UserStore } from '@wv/domains/shared/user';
import { SearchMarketsComponent } from '../../trade/search-markets';
import { injectOpenAccounts } from '../panel/open-accounts';
import { HeaderActionsComponent } from './header-actions';

/** The account in use with its money, which leads to the other accounts, and what concerns the client everywhere. */
@Component({
  selector: 'app-header',
  imports: [
    BadgeComponent,
    HeaderActionsComponent,
    IconComponent,
    MoneyPipe,
    PnlValueComponent,
    SearchMarketsComponent,
    SkeletonComponent,
    TranslocoPipe,
  ],
  templateUrl: './header.html',
  styleUrl: './header.css',
})
export class HeaderComponent {
  protected readonly user = inject(UserStore);
  protected readonly figures = inject(AccountFigures);
  protected readonly account = this.user.currentAccount;
  protected readonly isDemo = computed(() => !this.user.currentAccountReal());
  protected readonly openAccounts = injectOpenAccounts();
}
