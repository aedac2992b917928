import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslocoPipe } from '@jsverse/transloco';
import { SidebarHeaderComponent } from '@wv/domains/shared/ui-features/sidebar';
import { InviteComponent } from './invite';
import { InviteFacade } from './invite-facade';
import { NavbarComponent } from './navbar';
import { ReferAFriendStore, TabKey } from './refer-a-friend.store';
import { ReferralHistoryComponent } from './referral-history';
import { ReferralHomeComponent } from './referral-home';

const TABS = [
  { key: TabKey.Home, label: 'raf_home' },
  { key: TabKey.History, label: 'raf_history' },
];

/** Invites friends, and tells what has become of those invited before. */
@Component({
  selector: 'raf-page',
  imports: [
    InviteComponent,
    IonContent,
    IonHeader,
    NavbarComponent,
    ReferralHistoryComponent,
    ReferralHomeComponent,
    SidebarHeaderComponent,
    TranslocoPipe,
  ],
  template: `
    <ion-header><wv-sidebar-header [title]="'raf_referAFriend' | transloco" /></ion-header>
    <raf-navbar [items]="tabs" [activeItem]="tab()" (itemClick)="store.setActiveTabKey($event.key)" />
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
    <raf-invite />
  `,
  providers: [ReferAFriendStore, InviteFacade],
})
export class ReferAFriendPage {
  protected readonly store = inject(ReferAFriendStore);
  protected readonly tabs = TABS;
  protected readonly tab = computed(() => TABS.find(({ key }) => key === this.store.activeTabKey()));

  constructor() {
    this.store.load();
  }
}
