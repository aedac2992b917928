import { Component, computed, inject, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { AccountSwitcherBtnComponent } from '@members-area/account-screens';
import { IconComponent } from '@wv/design-system/icon';
import { PartDirective } from '@wv/design-system/part';
import { UserStore } from '@wv/domains/shared/user';
import { SearchMarketsComponent } from '../../trade/search-markets';
import { HeaderActionsComponent } from './header-actions';

/** The account in use with its money, which leads to the other accounts, and what concerns the client everywhere. */
@Component({
  selector: 'app-header',
  imports: [
    AccountSwitcherBtnComponent,
    HeaderActionsComponent,
    IconComponent,
    PartDirective,
    SearchMarketsComponent,
    TranslocoPipe,
  ],
  templateUrl: './header.html',
  styleUrl: './header.css',
})
export class HeaderComponent {
  readonly isOffline = input(false);
  readonly isPractising = input(false);
  private readonly user = inject(UserStore);
  /** Markets are those of an account. */
  protected readonly hasAccount = computed(() => !!this.user.accounts().length);
}
