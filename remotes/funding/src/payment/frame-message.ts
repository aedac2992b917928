import * as z from 'zod/mini';

/** What a provider's page may say of a payment. */
export const ProviderOutcome = { Success: 'success', Failure: 'failure', Cancelled: 'cancelled' } as const;
export type ProviderOutcome = (typeof ProviderOutcome)[keyof typeof ProviderOutcome];

const messageSchema = z.object({ payload: z.object({ value: z.enum(ProviderOutcome) }) });

/** Providers also report what says nothing about the payment, such as the height of their page. */
export function readFrameMessage(message: unknown): ProviderOutcome | undefined {
  try {
    return messageSchema.parse(typeof message === 'string' ? JSON.parse(message) : message).payload.value;
  } catch {
    return undefined;
  }
}
