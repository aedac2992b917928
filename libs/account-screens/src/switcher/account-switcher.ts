import { Component, computed, inject, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { AccountSwitcher, type AccountType } from '@members-area/data-access-account-management';
import { IslamicStatus } from '@wv/domains/shared/config';
import { PANEL_PARTS } from '@wv/domains/shared/ui-features/sidebar';
import { ExtendedProfileStore } from '@wv/domains/shared/user';
import { AccountEquityPollingService } from './account-equity-polling.service';
import { AccountSelectionComponent } from './account-selection';
import { ActiveAccountCardComponent } from './active-account-card';
import { NewAccountFabComponent } from './new-account-fab';

/** The page of the side panel with all accounts, under which whatever concerns an account opens. */
@Component({
  selector: 'app-account-switcher',
  imports: [...PANEL_PARTS, AccountSelectionComponent, ActiveAccountCardComponent, NewAccountFabComponent, TranslocoPipe],
  providers: [AccountEquityPollingService],
  template: `
    <ion-header class="left-m-title"><wv-sidebar-header [title]="'view_account_info_myAccounts' | transloco" /></ion-header>
    <ion-content>
      @if (account(); as account) {
        <app-active-account-card [account]="account" [islamic]="isIslamic()" [brandName]="profile()?.brandName" />
      }
      <app-account-selection [firstType]="accountType()" />
    </ion-content>
    <app-new-account-fab />
  `,
  styles: `
    /* The tabs reach from edge to edge. */
    ion-content {
      --padding-start: 0;
      --padding-end: 0;
      --padding-top: 0;
      --padding-bottom: 0;
    }
  `,
})
export class AccountSwitcherComponent {
  /** The tab that opens, in place of that with the active account. */
  readonly accountType = input<AccountType>();
  protected readonly account = inject(AccountSwitcher).activeAccount;
  private readonly profiles = inject(ExtendedProfileStore);
  protected readonly profile = this.profiles.profile;
  protected readonly isIslamic = computed(() => this.profile()?.islamicStatus === IslamicStatus.Islamic);

  constructor() {
    this.profiles.load();
    inject(AccountEquityPollingService).startPolling();
  }
}
