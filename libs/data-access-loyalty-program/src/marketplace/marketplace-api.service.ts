import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import * as z from 'zod/mini';
import {
  MarketplaceItemDetailsResponseSchema,
  MarketplaceItemPreviewResponseSchema,
  MarketplaceRedeemResponseSchema,
} from './marketplace-records';

/** There are a few dozen items: they come all at once. */
const ALL = { 'page-number': 0, 'page-size': 99 };

/** What members of the loyalty programme are offered. */
@Service()
export class MarketplaceApiService {
  private readonly gateway = inject(Gateway);

  getMarketplaceItems(query: Record<string, string | number> = ALL) {
    return this.gateway.get(API.loyalty.clientMarketplace.marketplaceItems, MarketplaceItemPreviewResponseSchema, {
      tag: '[Loyalty][Marketplace] Failed to fetch marketplace items',
      query,
    });
  }

  getMarketplaceItemDetails(id: string) {
    return this.gateway.get(API.loyalty.clientMarketplace.marketplaceItem, MarketplaceItemDetailsResponseSchema, {
      tag: `[Loyalty][Marketplace] Failed to fetch marketplace item details for id: ${id}`,
      params: { id },
    });
  }

  sendMarketplaceEmail(marketplaceItemId: string) {
    return this.gateway.post(API.loyalty.loyaltyProgram.sendEmailV2, z.unknown(), {
      tag: '[Loyalty][Marketplace] Failed marketplace item action: email',
      body: { marketplaceItemId },
    });
  }

  redeemMarketplaceItem(marketplaceItemId: string, reference?: string) {
    return this.gateway.post(API.loyalty.redeemingActions.redeemV3, MarketplaceRedeemResponseSchema, {
      tag: '[Loyalty][Marketplace] Failed marketplace item action: redeem',
      params: { type: 'marketplace' },
      reference,
      body: { marketplaceItemId },
    });
  }
}
