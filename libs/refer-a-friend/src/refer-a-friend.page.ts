import { Component, computed, effect, inject, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { InviteComponent } from './invite';
import { InviteFacade } from './invite-facade';
import { NavbarComponent } from './navbar';
import { PageHeaderComponent } from './page-header';
import { ReferAFriendStore, TabKey } from './refer-a-friend.store';
import { HistoryComponent } from './referral-history';
import { ReferralHomeComponent } from './referral-home';

const TABS = [
  { key: TabKey.Home, label: 'raf_home' },
  { key: TabKey.History, label: 'raf_history' },
];

/** Invites friends, and tells what has become of those invited before. */
@Component({
  selector: 'raf-page',
  imports: [HistoryComponent, InviteComponent, IonContent, NavbarComponent, PageHeaderComponent, ReferralHomeComponent],
  template: `
    <raf-page-header />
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
  private readonly content = viewChild.required(IonContent);

  constructor() {
    this.store.load();
    // The tabs share one scrolling area, and each begins at its top.
    effect(() => {
      this.tab();
      void this.content().scrollToTop();
    });
  }
}
