import { addDays } from 'date-fns';

/** How long a pending order waits. */
export const VALIDITIES = ['CANCELLED', 'DAY', 'WEEK', 'MONTH'] as const;
export type Validity = (typeof VALIDITIES)[number];

const DAYS: Partial<Record<Validity, number>> = { DAY: 1, WEEK: 7, MONTH: 30 };

/** @param now On the server's clock, which ends the order. Returns ISO 8601; nothing for an order that waits until it is cancelled. */
export function expirationOf(validity: Validity, now: Date): string | undefined {
  const days = DAYS[validity];
  return days ? addDays(now, days).toISOString() : undefined;
}
