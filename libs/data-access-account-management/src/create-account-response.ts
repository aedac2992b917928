import { extraSchema } from '@wv/core/util';
import * as z from 'zod/mini';

const record = z.object({
  id_token: z.string(),
  id_token_expiration_time: z.string(),
  access_token: z.string(),
  access_token_expiration_time: z.string(),
  refresh_token: z.string(),
  refresh_token_expiration_time: z.string(),
  login: extraSchema(z.union([z.string(), z.number()])),
  platform_type: extraSchema(z.string()),
  server_id: extraSchema(z.union([z.string(), z.number()])),
  server_login: extraSchema(z.union([z.string(), z.number()])),
});

/** The answer to a new trading account: the session that knows of it. */
export const CreateAccountResponseSchema = z
  .object({
    data: z.pipe(
      record,
      z.transform((session) => ({
        idToken: session.id_token,
        idTokenExpirationTime: session.id_token_expiration_time,
        accessToken: session.access_token,
        accessTokenExpirationTime: session.access_token_expiration_time,
        refreshToken: session.refresh_token,
        refreshTokenExpirationTime: session.refresh_token_expiration_time,
        login: session.login,
        platformType: session.platform_type,
        serverId: session.server_id,
        serverLogin: session.server_login,
      })),
    ),
  })
  .check(z.describe('CreateAccountResponseSchema'));
export type NewAccount = z.output<typeof CreateAccountResponseSchema>['data'];
