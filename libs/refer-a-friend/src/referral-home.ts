import { Component, computed, inject } from '@angular/core';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { PANEL_PATHS } from '@wv/core/config';
import { IconComponent } from '@wv/design-system/icon';
import { SkeletonComponent } from '@wv/design-system/skeleton';
import { ErrorStateComponent, InterceptAnchorDirective, MoneyPipe, SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { BannerPictureComponent } from './banner-picture';
import { ReferAFriendStore, TabKey } from './refer-a-friend.store';
import { StatusTypes } from './referral-records';
import { StatusIndicatorComponent } from './status-indicator';

/** What a friend is worth, what has been earned, and how it works. */
@Component({
  selector: 'raf-home',
  imports: [
    BannerPictureComponent,
    ErrorStateComponent,
    IconComponent,
    InterceptAnchorDirective,
    MoneyPipe,
    SafeSanitisedHtmlPipe,
    SkeletonComponent,
    StatusIndicatorComponent,
    TranslocoPipe,
  ],
  templateUrl: './referral-home.html',
  styleUrls: ['./referral-home.css', './card.css'],
})
export class ReferralHomeComponent {
  private readonly sidebar = inject(SidebarService);
  protected readonly store = inject(ReferAFriendStore);
  protected readonly terms = `/${PANEL_PATHS.legalTerms}`;
  /** The text before the reward and after it. */
  protected readonly heading = inject(TranslocoService).translate('raf_earnCashPerFriend', { rebate: '|' }).split('|');
  protected readonly stats = computed(() => {
    const totals = this.store.totals();
    return [
      { key: StatusTypes.Successful, label: 'raf_successful', value: totals?.SUCCESSFUL?.count ?? 0 },
      { key: StatusTypes.Pending, label: 'raf_pending', value: totals?.PENDING?.count ?? 0 },
      { key: StatusTypes.Expired, label: 'raf_expired', value: totals?.EXPIRED?.count ?? 0 },
      { key: StatusTypes.Ineligible, label: 'raf_ineligible', value: totals?.INELIGIBLE?.count ?? 0 },
    ];
  });
  protected readonly total = computed(() => this.stats().reduce((sum, { value }) => sum + value, 0));
  protected readonly rebate = this.store.reward;
  protected readonly steps = computed(() => [
    { icon: 'share', title: 'raf_youShareYourLink', text: 'raf_referAsManyPeople' },
    { icon: 'register', title: 'raf_yourFriendsJoin', text: 'raf_theyStartTrading' },
    { icon: 'deposit', title: this.rebate() ? 'raf_youGetFor' : 'raf_youGetReward', text: 'raf_theyTradeYouEarn' },
  ]);

  protected openTerms(): void {
    void this.sidebar.push(PANEL_PATHS.legalTerms);
  }

  protected goToHistory(): void {
    this.store.setActiveTabKey(TabKey.History);
  }
}
