import { Component, computed, inject, input } from '@angular/core';
import { MarketplaceStore } from '@members-area/data-access-loyalty-program';
import { MarketplaceItemPage } from '../marketplace/marketplace-item.page';

/** A benefit or a reward. Without an input, the one that the marketplace's store has been told of. */
@Component({
  selector: 'lp-marketplace-item-details',
  imports: [MarketplaceItemPage],
  template: `
    @if (shown(); as itemId) {
      <lp-marketplace-item-page class="ion-page" [itemId]="itemId" />
    }
  `,
})
export class MarketplaceItemDetailsComponent {
  readonly itemId = input<string>();
  private readonly store = inject(MarketplaceStore);
  protected readonly shown = computed(() => this.itemId() ?? this.store.itemId());
}
