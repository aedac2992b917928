import * as z from 'zod/mini';

const messageSchema = z.object({ payload: z.object({ value: z.string() }) });

/** What a provider's page reports: "success", "failure" or "cancelled". Anything else is none of our business. */
export function readFrameMessage(message: unknown): string | undefined {
  try {
    return messageSchema.parse(typeof message === 'string' ? JSON.parse(message) : message).payload.value;
  } catch {
    return undefined;
  }
}
