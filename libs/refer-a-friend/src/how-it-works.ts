import { Component, computed, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { PANEL_PATHS } from '@wv/core/config';
import { IconComponent } from '@wv/design-system/icon';
import { InterceptAnchorDirective, SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { CardComponent } from './card';
import { ReferAFriendStore } from './refer-a-friend.store';

/** The way from an invitation to the reward, and its terms. */
@Component({
  selector: 'raf-how-it-works',
  imports: [CardComponent, IconComponent, InterceptAnchorDirective, SafeSanitisedHtmlPipe, TranslocoPipe],
  template: `
    <raf-card>
      <h2 class="raf-card-title">{{ 'raf_hereIsHowItWorks' | transloco }}</h2>
      <ol>
        @for (step of steps(); track step.icon) {
          <li>
            <wv-ion-icon [name]="step.icon" [size]="20" />
            <div>
              <h3>{{ step.title | transloco: { rebate: rebate() } }}</h3>
              <p>{{ step.text | transloco }}</p>
            </div>
          </li>
        }
      </ol>
      @if (lots(); as lots) {
        <p>{{ 'raf_lotsNeeded' | transloco: { lots } }}</p>
      }
    </raf-card>
    <p
      class="markup"
      [innerHTML]="'raf_CheckTheFull' | transloco: { link: terms } | safeSanitisedHtml"
      (wvInterceptAnchor)="openTerms()"
    ></p>
  `,
  styleUrl: './how-it-works.css',
})
export class HowItWorksComponent {
  private readonly sidebar = inject(SidebarService);
  private readonly store = inject(ReferAFriendStore);
  protected readonly rebate = this.store.reward;
  protected readonly lots = this.store.requiredLots;
  protected readonly terms = `/${PANEL_PATHS.legalTerms}`;
  protected readonly steps = computed(() => [
    { icon: 'share', title: 'raf_youShareYourLink', text: 'raf_referAsManyPeople' },
    { icon: 'register', title: 'raf_yourFriendsJoin', text: 'raf_theyStartTrading' },
    { icon: 'deposit', title: this.rebate() ? 'raf_youGetFor' : 'raf_youGetReward', text: 'raf_theyTradeYouEarn' },
  ]);

  protected openTerms(): void {
    void this.sidebar.push(PANEL_PATHS.legalTerms);
  }
}
