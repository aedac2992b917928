import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import * as z from 'zod/mini';

/** What coins can be turned into, as the gateway's paths name it. */
export type RedemptionKind = 'credit' | 'cash' | 'marketplace';

export interface RedemptionRequest {
  /** In coins. */
  amount: number;
  /** The one that gets the money. */
  tradingAccountId?: number;
  /** The reward's name. */
  description?: string;
}

export const RedeemWvcResponseSchema = z
  .object({
    data: z.object({
      redeemId: z.string(),
      type: z.string(),
      convertedAmount: z.optional(z.number()),
      currency: z.optional(z.string()),
    }),
  })
  .check(z.describe('RedeemWvcResponseSchema'));

@Service()
export class RedeemWvcApiService {
  private readonly gateway = inject(Gateway);

  redeemWvc(kind: RedemptionKind, body: RedemptionRequest, reference?: string) {
    return this.gateway.post(API.loyalty.redeemingActions.redeemV2, RedeemWvcResponseSchema, {
      tag: `[Loyalty][Loyalty Program] Failed to redeem for ${kind}`,
      params: { type: kind },
      reference,
      body,
    });
  }
}
