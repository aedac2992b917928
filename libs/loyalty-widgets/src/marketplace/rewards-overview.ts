import { Component, computed, inject, output } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { MarketplaceItemsStore } from '@members-area/data-access-loyalty-program';
import { MarketplaceOverviewListHeaderComponent, MarketplaceRewardCardComponent } from '@members-area/loyalty-ui';
import { ButtonComponent } from '@wv/design-system/button';
import { ListStateComponent } from '@wv/domains/shared/ui';

const SHOWN = 2;

/** The first rewards that clients can buy with coins. */
@Component({
  selector: 'lp-marketplace-rewards-overview',
  imports: [
    ButtonComponent,
    ListStateComponent,
    MarketplaceOverviewListHeaderComponent,
    MarketplaceRewardCardComponent,
    TranslocoPipe,
  ],
  template: `
    <lp-marketplace-overview-list-header [title]="'marketplace_rewards' | transloco" (seeAllClicked)="seeAll.emit()" />
    @for (item of rewards(); track item.id) {
      <lp-marketplace-reward-card [data]="item" (clicked)="viewRewardDetails.emit(item.id)" />
    } @empty {
      <wv-list-state empty="marketplace_nothing" [phase]="marketplace.phase()" [rows]="2" (refresh)="marketplace.reload()" />
    }
    @if (rewards().length) {
      <button wvIonButton type="button" size="40" buttonHierarchy="greyVersion" (click)="seeAll.emit()">
        {{ 'marketplace_see_all' | transloco }}
      </button>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--spacing-xl);
    }
    lp-marketplace-overview-list-header {
      margin: 0;
    }
    wv-list-state {
      --list-row-size: 380px;
      --list-row-radius: var(--radius-3xl);
      padding: 0;
    }
  `,
})
export class MarketplaceRewardsOverviewComponent {
  readonly seeAll = output();
  /** The item's id. */
  readonly viewRewardDetails = output<string>();

  protected readonly marketplace = inject(MarketplaceItemsStore);
  protected readonly rewards = computed(() => this.marketplace.rewards().slice(0, SHOWN));
}
