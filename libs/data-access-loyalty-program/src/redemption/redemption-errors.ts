import { HttpErrorResponse } from '@angular/common/http';
import * as z from 'zod/mini';

export const RedeemErrorTypes = {
  InsufficientWVCoinsError: 'insufficientWVCoinsError',
  RedemptionLimitReached: 'redemptionLimitReached',
} as const;

const refusalSchema = z.object({ error: z.object({ type: z.optional(z.string()) }) });

/** Why the gateway refused a redemption, in its own words. */
export function typeOfRefusal(error: unknown): string | undefined {
  const body = refusalSchema.safeParse(error instanceof HttpErrorResponse ? error.error : null);
  return body.data?.error.type;
}
