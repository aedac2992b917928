const INVALIDATED_CREDENTIALS = 'InvalidatedCredentials';

/** The device's biometrics have changed since the vault was closed with them. */
export const isInvalidatedCredentialsError = (value: unknown): boolean =>
  (value as { code?: unknown } | null | undefined)?.code === INVALIDATED_CREDENTIALS;
