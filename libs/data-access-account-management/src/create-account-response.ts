import * as z from 'zod/mini';

const tokens = z.object({
  id_token: z.string(),
  id_token_expiration_time: z.string(),
  access_token: z.string(),
  access_token_expiration_time: z.string(),
  refresh_token: z.string(),
  refresh_token_expiration_time: z.string(),
});

/** The answer to a new trading account: the session that knows of it. */
export const CreateAccountResponseSchema = z
  .object({
    data: z.pipe(
      tokens,
      z.transform((session) => ({
        idToken: session.id_token,
        idTokenExpirationTime: session.id_token_expiration_time,
        accessToken: session.access_token,
        accessTokenExpirationTime: session.access_token_expiration_time,
        refreshToken: session.refresh_token,
        refreshTokenExpirationTime: session.refresh_token_expiration_time,
      })),
    ),
  })
  .check(z.describe('CreateAccountResponseSchema'));
