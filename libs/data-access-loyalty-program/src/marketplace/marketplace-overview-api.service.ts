import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import { MarketplaceOverviewResponseSchema } from './marketplace-records';

@Service()
export class MarketplaceOverviewApiService {
  private readonly gateway = inject(Gateway);

  getMarketplaceOverview() {
    return this.gateway.get(API.loyalty.loyaltyProgramOverview.marketplaceOverview, MarketplaceOverviewResponseSchema, {
      tag: '[Loyalty][Marketplace] Failed to fetch marketplace overview',
    });
  }
}
