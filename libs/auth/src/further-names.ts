// Offered to applications that are built elsewhere; no page here needs these.

export const TWENTY_MINUTES_IN_MS = 1_200_000;

/** How the second factor reaches the client. */
export const MFAType = { Email: 'EMAIL', Application: 'APPLICATION', Sms: 'SMS' } as const;
export type MFAType = (typeof MFAType)[keyof typeof MFAType];

const INVALIDATED_CREDENTIALS = 'InvalidatedCredentials';

/** The device's biometrics have changed since the vault was closed with them. */
export const isInvalidatedCredentialsError = (value: unknown): boolean =>
  (value as { code?: unknown } | null | undefined)?.code === INVALIDATED_CREDENTIALS;
