import type { RedemptionKind, RedemptionRequest } from '@members-area/data-access-loyalty-program';
import { type } from '@ngrx/signals';
import { event } from '@ngrx/signals/events';

/** What the coins are for. As long as they bring less than `received`, in dollars, nothing is sent. */
type Redemption = RedemptionRequest & { kind: RedemptionKind; received?: number };

/** What happens to the coins of the loyalty programme. */
export const coinEvents = {
  redeem: event('[Loyalty/API] Redeem Coins', type<Redemption>()),
  redeemSuccess: event('[Loyalty/API] Redeem Coins Success', type<Redemption>()),
  redeemFailure: event('[Loyalty/API] Redeem Coins Failure', type<Redemption & { error: unknown }>()),
} as const;
