import * as z from 'zod/mini';

const device = {
  deviceKey: z.optional(z.nullable(z.string())),
  deviceGroupKey: z.optional(z.nullable(z.string())),
  trustDurationDays: z.optional(z.number()),
  trusted: z.optional(z.boolean()),
};

const tokenLogin = {
  idToken: z.string(),
  idTokenExpirationTime: z.string(),
  accessToken: z.string(),
  accessTokenExpirationTime: z.string(),
  brandName: z.string(),
  profileId: z.number(),
  mfaRequired: z.optional(z.literal(false)),
  defaultTradingAccountId: z.optional(z.number()),
  ...device,
};

/** A completed log-in. */
export const EmailLoginResponseSchema = z
  .object({ data: z.object({ ...tokenLogin, refreshToken: z.string(), refreshTokenExpirationTime: z.optional(z.string()) }) })
  .check(z.describe('EmailLoginResponseSchema'));
export type EmailLoginResponse = z.output<typeof EmailLoginResponseSchema>;

/** The gateway asks for a second factor. */
export const MfaLoginResponseSchema = z
  .object({
    data: z.object({
      brandName: z.string(),
      mfaRequired: z.literal(true),
      mfaSession: z.string(),
      mfaType: z.string(),
      userId: z.optional(z.string()),
      profileId: z.number(),
      ...device,
    }),
  })
  .check(z.describe('MfaLoginResponseSchema'));
export type MfaLoginResponse = z.output<typeof MfaLoginResponseSchema>;

/** Carries no refresh token, whatever the gateway sends: the caller keeps the one it holds. */
export const TokenLoginResponseSchema = z.object({ data: z.object(tokenLogin) }).check(z.describe('TokenLoginResponseSchema'));
export type TokenLoginResponse = z.output<typeof TokenLoginResponseSchema>;
