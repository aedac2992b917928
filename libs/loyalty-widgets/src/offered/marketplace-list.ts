import { Component, computed, inject, input } from '@angular/core';
import { MarketplaceItemsType, MarketplaceStore } from '@members-area/data-access-loyalty-program';
import { MarketplaceListPage } from '../marketplace/marketplace-list.page';

/** All benefits or all rewards. Without an input, those that the marketplace's store has been told of. */
@Component({
  selector: 'lp-marketplace-list',
  imports: [MarketplaceListPage],
  template: '<lp-marketplace-list-page class="ion-page" [type]="shown()" />',
})
export class MarketplaceListComponent {
  readonly type = input<MarketplaceItemsType>();
  private readonly store = inject(MarketplaceStore);
  protected readonly shown = computed(() => this.type() ?? this.store.type() ?? MarketplaceItemsType.Benefit);
}
