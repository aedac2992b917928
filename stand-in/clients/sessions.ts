import { createHmac, randomBytes, randomUUID } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import type { Client } from './clients.ts';
import { type Clock, DAY, HOUR } from '../clock.ts';
import { Refusal } from '../gateway.ts';

const COOKIE = 'session';
const ACCESS_LIFE = HOUR;
const REFRESH_LIFE = 30 * DAY;

interface Session {
  id: string;
  client: Client;
  deviceKey: string;
  refreshToken: string;
  ends: number;
  /** Access tokens with the moment at which each ends. */
  access: Map<string, number>;
}

const unauthorized = () => new Refusal(401, 'unauthorized');
const encode = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');

const tokenOf = ({ headers }: Pick<IncomingMessage, 'headers'>) =>
  headers.authorization?.replace(/^Bearer /, '') ?? headers['vz-access-token'];

/** Who is signed in: the browser holds a cookie that no script reads, and short-lived tokens for each request. */
export class Sessions {
  private readonly clock: Clock;
  private readonly open = new Map<string, Session>();
  private readonly key = randomBytes(32);

  constructor(clock: Clock) {
    this.clock = clock;
  }

  start(client: Client, deviceKey: string) {
    const ends = this.clock.now() + REFRESH_LIFE;
    const session: Session = {
      id: randomUUID(),
      client,
      deviceKey,
      refreshToken: randomBytes(48).toString('base64url'),
      ends,
      access: new Map(),
    };
    this.open.set(session.id, session);
    return {
      cookie: `${COOKIE}=${session.id}; Path=/; HttpOnly; SameSite=Strict; Max-Age=${REFRESH_LIFE / 1000}`,
      tokens: this.allTokens(session),
    };
  }

  /** New tokens for the session of a request, because its client's rights have changed. */
  replaceTokens(request: Pick<IncomingMessage, 'headers'>) {
    const session = this.sessionOfToken(tokenOf(request));
    if (!session) throw unauthorized();
    return this.allTokens(session);
  }

  /** New tokens for a session that is still good; the refresh token stays as it is. */
  renew(request: IncomingMessage, refreshToken?: unknown) {
    const session = this.find(request, refreshToken);
    if (!session) throw unauthorized();
    return { client: session.client, tokens: this.tokens(session) };
  }

  end(request: IncomingMessage, refreshToken?: unknown): string {
    const session = this.find(request, refreshToken);
    if (session) this.open.delete(session.id);
    return `${COOKIE}=; Path=/; HttpOnly; SameSite=Strict; Max-Age=0`;
  }

  /** The client of a request with a good access token; anyone else is refused. */
  clientOf(request: Pick<IncomingMessage, 'headers'>): Client {
    const client = this.clientOfRequest(request);
    if (!client) throw unauthorized();
    return client;
  }

  clientOfRequest(request: Pick<IncomingMessage, 'headers'>): Client | undefined {
    return this.clientOfToken(tokenOf(request));
  }

  clientOfToken(token: unknown): Client | undefined {
    return this.sessionOfToken(token)?.client;
  }

  clientOfCookie(request: IncomingMessage): Client | undefined {
    return this.find(request)?.client;
  }

  /** Lets access tokens run out early, or ends the sessions as a whole. */
  expire(email: string | undefined, what: 'access' | 'session'): void {
    for (const session of this.open.values()) {
      if (email && session.client.email !== email) continue;
      session.access.clear();
      if (what === 'session') this.open.delete(session.id);
    }
  }

  isOpenOn(client: Client, deviceKey: string): boolean {
    return this.on(client, deviceKey).length > 0;
  }

  endOn(client: Client, deviceKey: string): void {
    for (const { id } of this.on(client, deviceKey)) this.open.delete(id);
  }

  private sessionOfToken(token: unknown): Session | undefined {
    return [...this.open.values()].find(({ access }) => typeof token === 'string' && (access.get(token) ?? 0) > this.clock.now());
  }

  private on(client: Client, deviceKey: string): Session[] {
    return [...this.open.values()].filter((session) => session.client === client && session.deviceKey === deviceKey);
  }

  private find({ headers }: IncomingMessage, refreshToken?: unknown): Session | undefined {
    const id = new RegExp(`(?:^|; )${COOKIE}=([^;]+)`).exec(headers.cookie ?? '')?.[1] ?? '';
    const session = refreshToken ? [...this.open.values()].find((each) => each.refreshToken === refreshToken) : this.open.get(id);
    return session && session.ends > this.clock.now() ? session : undefined;
  }

  private allTokens(session: Session) {
    const { refreshToken, ends } = session;
    return { ...this.tokens(session), refreshToken, refreshTokenExpirationTime: new Date(ends).toISOString() };
  }

  private tokens(session: Session) {
    const now = this.clock.now();
    const ends = now + ACCESS_LIFE;
    const { profileId, email, brand } = session.client;
    const claims = { sub: session.id, iat: Math.floor(now / 1000), exp: Math.floor(ends / 1000), jti: randomUUID() };
    const accessToken = this.sign({ ...claims, token_use: 'access' });
    for (const [token, until] of session.access) if (until < now) session.access.delete(token);
    session.access.set(accessToken, ends);
    const expires = new Date(ends).toISOString();
    return {
      idToken: this.sign({
        ...claims,
        token_use: 'id',
        email,
        'custom:profile_id': String(profileId),
        'custom:brand_name': brand,
      }),
      idTokenExpirationTime: expires,
      accessToken,
      accessTokenExpirationTime: expires,
    };
  }

  private sign(claims: object): string {
    const content = `${encode({ alg: 'HS256', typ: 'JWT' })}.${encode(claims)}`;
    return `${content}.${createHmac('sha256', this.key).update(content).digest('base64url')}`;
  }
}

export type Tokens = ReturnType<Sessions['replaceTokens']>;

/** The tokens as the answer to a new account names them. */
export const tokenRecord = (tokens: Tokens) => ({
  id_token: tokens.idToken,
  id_token_expiration_time: tokens.idTokenExpirationTime,
  access_token: tokens.accessToken,
  access_token_expiration_time: tokens.accessTokenExpirationTime,
  refresh_token: tokens.refreshToken,
  refresh_token_expiration_time: tokens.refreshTokenExpirationTime,
});
