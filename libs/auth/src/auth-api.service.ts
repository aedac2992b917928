import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway, Logger, SchemaValidatorService } from '@wv/core/data-access';
import { inOneTab, isPhoneShell } from '@wv/core/util';
import { EMPTY, type Observable, Subscription, catchError, finalize, lastValueFrom, map, tap } from 'rxjs';
import * as z from 'zod/mini';
import {
  type EmailLoginResponse,
  EmailLoginResponseSchema,
  type MfaLoginResponse,
  MfaLoginResponseSchema,
  type TokenLoginResponse,
  TokenLoginResponseSchema,
} from './auth-schemas';
import { isUnknownSessionError } from './auth-errors';
import { OwedRevocation } from './owed-revocation';

/** In ms: anyone who logs out and in again should not wait for longer. */
const LONGEST_REVOCATION = 5000;
const REVOCATION = { name: 'session-revocation', longestWait: 3 * LONGEST_REVOCATION };

export interface EmailLogin {
  username: string;
  password: string;
  /** Needed when the e-mail address belongs to several brands. */
  brand?: string | null;
  deviceKey?: string | null;
  deviceGroupKey?: string | null;
}

export interface SecondFactor {
  mfaSession: string;
  code: string;
  /** This device is not asked again for a while. */
  trustDevice?: boolean;
  deviceKey?: string | null;
  deviceGroupKey?: string | null;
}

/** Log-in, token log-in and revocation. Failures reach the caller as they are, unlogged. */
@Service()
export class AuthApiService {
  private readonly gateway = inject(Gateway);
  private readonly logger = inject(Logger);
  private readonly validator = inject(SchemaValidatorService);
  private readonly owed = new OwedRevocation();

  authenticateWithEmail({
    username,
    password,
    brand,
    deviceKey,
    deviceGroupKey,
  }: EmailLogin): Observable<EmailLoginResponse | MfaLoginResponse> {
    const headers = named({ 'vz-brand-name': brand, 'vz-device-key': deviceKey, 'vz-device-group-key': deviceGroupKey });
    return this.gateway
      .post(API.users.loginEmail, z.unknown(), { headers, body: { username, password } })
      .pipe(map((answer) => this.readLogin(answer, API.users.loginEmail)));
  }

  /** The second step of a log-in. */
  verifyMfaCode({ deviceKey, deviceGroupKey, ...body }: SecondFactor): Observable<EmailLoginResponse> {
    const headers = named({ 'vz-device-key': deviceKey, 'vz-device-group-key': deviceGroupKey });
    return this.gateway.post(API.users.loginMfa, EmailLoginResponseSchema, { headers, body });
  }

  resendMfaCode(mfaSession: string): Observable<unknown> {
    return this.gateway.post(API.users.mfaResend, z.unknown(), { body: { mfaSession } });
  }

  /** The browser's session is known by its cookie: only the phone sends the refresh token. */
  authenticateWithToken(
    refreshToken: string | null,
    _refreshTokenExpirationTime: string | null,
    idToken: string,
    deviceKey?: string | null,
  ): Observable<TokenLoginResponse> {
    const call = { headers: named({ 'vz-id-token': idToken, 'vz-device-key': deviceKey }) };
    return isPhoneShell()
      ? this.gateway.post(API.users.loginToken, TokenLoginResponseSchema, { ...call, body: { refreshToken } })
      : this.gateway.get(API.users.loginToken, TokenLoginResponseSchema, { ...call, retries: [] });
  }

  /** Until the gateway has answered, `whenRevoked` tries again. */
  revokeToken(refreshToken: string): Subscription {
    this.owed.remember(refreshToken);
    let request = Subscription.EMPTY;
    const isOver = new Promise<void>((resolve) => {
      request = this.revoke(refreshToken).pipe(finalize(resolve)).subscribe();
    });
    void inOneTab(REVOCATION, () => isOver);
    return request;
  }

  /** The last log-out hasn't reached the gateway, or has no answer yet. */
  owesRevocation(): boolean {
    return this.owed.read() !== undefined;
  }

  /**
   * Wait for this before a log-in: otherwise a late answer to a log-out, in any tab, would delete the new session's cookie. A
   * log-out that hasn't reached the gateway is repeated.
   */
  async whenRevoked(): Promise<void> {
    await inOneTab(REVOCATION, async () => {
      const refreshToken = this.owed.read();
      if (refreshToken !== undefined) await lastValueFrom(this.revoke(refreshToken), { defaultValue: null });
    });
  }

  private revoke(refreshToken: string): Observable<unknown> {
    const call = { keepalive: true, timeout: LONGEST_REVOCATION }; // the client may close the page at once
    const answer = isPhoneShell()
      ? this.gateway.post(API.users.tokensRevoke, z.unknown(), {
          ...call,
          headers: named({ 'vz-refresh-token': refreshToken }),
          body: {},
        })
      : this.gateway.get(API.users.tokensRevoke, z.unknown(), { ...call, retries: [] });
    return answer.pipe(
      tap(() => this.owed.forget()),
      catchError((error) => {
        if (isUnknownSessionError(error)) this.owed.forget();
        this.logger.warn('[CORE] Failed to log out', error);
        return EMPTY;
      }),
    );
  }

  private readLogin(answer: unknown, endpoint: string): EmailLoginResponse | MfaLoginResponse {
    const asksForCode = (answer as { data?: { mfaRequired?: unknown } } | null)?.data?.mfaRequired === true;
    return asksForCode
      ? this.validator.validate(MfaLoginResponseSchema, answer, { endpoint })
      : this.validator.validate(EmailLoginResponseSchema, answer, { endpoint });
  }
}

/** The headers that have a value. */
function named(headers: Record<string, string | null | undefined>): Record<string, string> {
  const given = Object.entries(headers).filter((entry): entry is [string, string] => !!entry[1]);
  return Object.fromEntries(given);
}
