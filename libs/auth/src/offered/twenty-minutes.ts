// Offered to applications that are built elsewhere; no page here needs these.

export const TWENTY_MINUTES_IN_MS = 1_200_000;
