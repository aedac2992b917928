import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslocoPipe } from '@jsverse/transloco';
import { PANEL_PATHS } from '@wv/core/config';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';
import { TabButtonComponent } from '@wv/design-system/tab-button';
import { PanelPageDirective, SidebarHeaderComponent } from '@wv/domains/shared/ui-features/sidebar';
import { EligibilityFlag, EligibilityStore } from '@wv/domains/shared/user';
import { InviteFacade, InviteModalType } from './invite-facade';
import { ReferAFriendStore, TabKey } from './refer-a-friend.store';
import { ReferralHistoryComponent } from './referral-history';
import { ReferralHomeComponent } from './referral-home';

/** Invites friends, and tells what has become of those invited before. */
@Component({
  selector: 'raf-page',
  imports: [
    ButtonComponent,
    IconComponent,
    IonContent,
    IonHeader,
    PanelPageDirective,
    ReferralHistoryComponent,
    ReferralHomeComponent,
    SidebarHeaderComponent,
    TabButtonComponent,
    TranslocoPipe,
  ],
  template: `
    <ion-header><wv-sidebar-header [title]="'raf_referAFriend' | transloco" /></ion-header>
    <nav [attr.aria-label]="'raf_referAFriend' | transloco">
      @for (tab of tabs; track tab.key) {
        <button
          wvIonTabButton
          type="button"
          visual="underline"
          size="40"
          [active]="store.activeTabKey() === tab.key"
          (click)="store.setActiveTabKey(tab.key)"
        >
          {{ tab.label | transloco }}
        </button>
      }
    </nav>
    <ion-content>
      @if (store.activeTabKey() === 'home') {
        <raf-home />
      }
      <!-- Its filters weigh as much as all the rest. -->
      @defer (when store.activeTabKey() === 'history'; prefetch on idle) {
        @if (store.activeTabKey() === 'history') {
          <raf-history />
        }
      }
    </ion-content>
    <footer>
      <button wvIonButton type="button" size="48" [disabled]="!store.isLoaded() && store.isLoading()" (click)="invite()">
        {{ 'raf_inviteFriends' | transloco }}
      </button>
      @if (hasWallet()) {
        <button wvIonButton type="button" size="48" buttonHierarchy="border" [wvPanelPage]="wallet">
          <wv-ion-icon slot="icon-only" name="wallet" />{{ 'raf_myWallet' | transloco }}
        </button>
      }
    </footer>
  `,
  styleUrl: './refer-a-friend.page.css',
  providers: [ReferAFriendStore, InviteFacade],
})
export class ReferAFriendPage {
  private readonly facade = inject(InviteFacade);
  private readonly eligibility = inject(EligibilityStore);
  protected readonly store = inject(ReferAFriendStore);
  protected readonly wallet = PANEL_PATHS.wallet;
  protected readonly hasWallet = computed(() => this.eligibility.isEligibleFor(EligibilityFlag.MyWallet));
  protected readonly tabs = [
    { key: TabKey.Home, label: 'raf_home' },
    { key: TabKey.History, label: 'raf_history' },
  ];

  constructor() {
    this.store.load();
  }

  protected invite(): void {
    void this.facade.openModal(InviteModalType.ShareLink);
  }
}
