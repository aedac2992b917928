import { randomUUID } from 'node:crypto';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { Account, Client } from '../clients/clients.ts';
import { enter } from '../clients/entry.ts';
import { field, form, needed, page, paragraph, readAnswers, rule, submit } from '../forms/describe.ts';
import { Refusal, badInput, bodyOf, notFound, readText } from '../gateway.ts';
import { doOnce } from '../once.ts';
import { type Book, rounded } from '../trading/book.ts';
import { CURRENCY } from '../trading/wallets.ts';
import type { World } from '../world.ts';
import { refuse, refuseField } from './refusals.ts';
import { isAbuser, isVerified, mayCopy } from './rights.ts';
import type { Social } from './social.ts';

const AVATARS = ['harbour', 'mountain', 'forest', 'desert', 'lake', 'city'];
const COLOURS = ['#1430b8', '#5b6472', '#0a5c46', '#8a4b00', '#0b6e8a', '#5a2a86'];

const avatarOf = (id: string) => ({ id, url: `/api/v3/social-avatars/${id}.svg`, club: '', isPersonal: false });
const investorForm = form(
  [
    page(
      submit('Open account'),
      paragraph('Copies run on an account of their own, apart from your trades. Only what you move there can be invested.'),
      field('toggle_prompt', 'partner_code_prompt', 'I have a partner code', { value: false }),
      field('text', 'partner_code', 'Partner code', {
        validations: [rule('minlength', 'At least 4 characters', 4), rule('maxlength', 'At most 12 characters', 12)],
        js_visibility: { method: 'hasPartner', depends_on_fields: ['partner_code_prompt'] },
      }),
      field('checkbox', 'agree_terms', 'I accept the <a href="/terms" target="_blank">terms for investors</a>', {
        value: false,
        ...needed('Please agree to continue'),
      }),
    ),
  ],
  'function hasPartner({ partner_code_prompt: isAsked }) { return !!isAsked; }',
);

/** New accounts answer with the tokens under these names. */
export const tokenRecord = (tokens: ReturnType<World['sessions']['replaceTokens']>, account: Account) => ({
  id_token: tokens.idToken,
  id_token_expiration_time: tokens.idTokenExpirationTime,
  access_token: tokens.accessToken,
  access_token_expiration_time: tokens.accessTokenExpirationTime,
  refresh_token: tokens.refreshToken,
  refresh_token_expiration_time: tokens.refreshTokenExpirationTime,
  login: account.id,
  platform_type: account.platform,
  server_id: 1,
  server_login: account.id,
});

/** The figures of an account as social trading names them. */
export function balanceOf({ dealing }: World, book: Book) {
  const { balance, credit, equity, margin } = dealing.money.of(book);
  const free = rounded(equity - margin, 2);
  const profit = rounded(equity - balance - credit, 2);
  return { balance, credit, equity, margin, free_margin: free, freeMargin: free, unrealized_pnl: profit };
}

/** Opens an account that belongs to social trading. */
export function openAccount({ clock, dealing }: World, client: Client, about: Pick<Account, 'name' | 'role'> & Partial<Account>) {
  const account: Account = {
    id: 52_000_000 + dealing.books.size,
    ...{ real: true, currency: 'USD', decimals: 2, leverage: 100, plan: 'STANDARD', platform: 'MT5', readOnly: false },
    ...{ balance: 0, credit: 0, opened: new Date(clock.now()).toISOString() },
    ...about,
  };
  client.accounts.push(account);
  return dealing.open(client, account);
}

/** The client as social trading knows them, with their accounts, rights and wallet. */
export function userRoutes(app: FastifyInstance, base: string, world: World, { copies, strategies, webtrader }: Social): void {
  const { clients, clock, dealing, sessions, wallets } = world;
  const once = doOnce();
  const known = new Map<Client, { username: string; bio: string; avatar: object | null; isOneClickTradingEnabled: boolean }>();
  const waiting = new Map<Client, string>();
  const profileOf = (client: Client) => {
    const username = client.email.split('@')[0].replace('.', '_');
    const profile = known.get(client) ?? { username, bio: '', avatar: null, isOneClickTradingEnabled: false };
    known.set(client, profile);
    return profile;
  };

  app.get(`${base}/user`, (request) => {
    const client = sessions.clientOf(request);
    return {
      data: {
        ...{ profileId: client.profileId, ...profileOf(client), country: client.country, brand: client.brand },
        ...{ preferred_language: client.language, passed_kyc: isVerified(client) },
        isSubscribedToSocialTradingNotification: waiting.has(client),
        features: { investorAccount: mayCopy(client) },
        accounts: client.accounts.flatMap((account) => {
          const book = dealing.books.get(account.id);
          return {
            ...{ login: account.id, name: account.name, currency: account.currency, is_investor: account.role === 'INVESTOR' },
            ...{
              is_archived: false,
              is_enabled: !account.readOnly,
              isAbuser: isAbuser(client),
              balance: book && balanceOf(world, book),
            },
          };
        }),
      },
    };
  });
  app.put(`${base}/user`, (request) => {
    const profile = profileOf(sessions.clientOf(request));
    const { username, bio, avatar, isOneClickTradingEnabled } = bodyOf(request);
    if (`${username} ${bio}`.toLowerCase().includes('rude')) throw refuse('ModerationFailed');
    if (typeof username === 'string') profile.username = username;
    if (typeof bio === 'string') profile.bio = bio;
    if (typeof avatar === 'string') profile.avatar = avatarOf(avatar);
    if (typeof isOneClickTradingEnabled === 'boolean') profile.isOneClickTradingEnabled = isOneClickTradingEnabled;
    return { data: profile };
  });
  app.post(`${base}/user/avatar`, (request) => {
    const file = request.body instanceof FormData ? request.body.get('file') : null;
    if (!(file instanceof File) || !file.type.startsWith('image/')) throw badInput({ file: 'There is no picture' });
    if (file.name.includes('rude')) throw refuse('ModerationFailed');
    const avatar = { ...avatarOf(AVATARS[file.size % AVATARS.length]), isPersonal: true };
    profileOf(sessions.clientOf(request)).avatar = avatar;
    return { data: avatar };
  });
  app.get(`${base}/static-resources/avatars`, () => ({ data: AVATARS.map(avatarOf) }));
  app.get('/api/v3/social-avatars/:name', (request, reply) => {
    const at = AVATARS.indexOf((request.params as { name: string }).name.replace('.svg', ''));
    if (at < 0) throw notFound();
    const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 80 80"><path fill="${COLOURS[at]}" d="M0 0h80v80H0z"/><path fill="#fff" opacity=".5" d="M0 64l24-${20 + 6 * at} 18 18 14-12 24 26v4H0z"/></svg>`;
    return reply.type('image/svg+xml').send(picture);
  });

  app.get(`${base}/user/social-trading`, (request) => {
    const client = sessions.clientOf(request);
    const copied = copies.active(client).map(({ strategy }) => strategy.id);
    const isFirstTimeSubscriber = !copies.of(client).length;
    return { data: { subscribed: copied, watchlist: [...strategies.watchedBy(client)], categories: [], isFirstTimeSubscriber } };
  });

  app.get(`${base}/user/wallet`, (request) => ({
    data: { amount: wallets.of(sessions.clientOf(request)).balance, currency: CURRENCY },
  }));
  app.get(`${base}/user/wallet/transactions`, (request) => ({
    data: wallets.of(sessions.clientOf(request)).entries.map(({ amount, kind, time, comment, details, trading_account }) => ({
      amount: { amount: amount.value, currency: amount.currency },
      ...{ comment: comment ?? details, time, direction: kind === 'DEPOSIT' ? 'deposit' : 'withdrawal' },
      login: trading_account?.id ?? null,
    })),
  }));
  app.get(`${base}/accounts/types`, (request) => {
    sessions.clientOf(request);
    return {
      data: [
        { type: 'standard', name: 'Standard' },
        { type: 'ultra-low-standard', name: 'Ultra low' },
      ],
    };
  });
  app.get(`${base}/accounts/:login/balance`, (request) => {
    const book = dealing.books.get(Number((request.params as { login: string }).login));
    if (!book || book.client !== sessions.clientOf(request)) throw notFound();
    return { data: balanceOf(world, book) };
  });

  const mayInvest = (client: Client) => {
    if (isAbuser(client)) throw new Refusal(400, 'blacklistedEmail');
    if (!isVerified(client)) throw new Refusal(400, 'customerIsNotValidated');
    if (!client.accounts.some(({ real, role }) => real && !role)) throw new Refusal(400, 'containsNoRealAccount');
    if (!mayCopy(client)) throw refuse('CountryIneligible');
    if (copies.investorBook(client)) throw new Refusal(400, 'existingActiveSocialAccount');
  };
  const invest = (request: FastifyRequest, client: Client) => {
    const { account } = openAccount(world, client, { name: 'Investor', role: 'INVESTOR' });
    return { tokens: sessions.replaceTokens(request), account };
  };
  app.get(`${base}/investor-registration/fields`, (request) => {
    mayInvest(sessions.clientOf(request));
    return investorForm;
  });
  app.post(`${base}/investor-registration`, (request) => {
    const client = sessions.clientOf(request);
    return once(client, request, () => {
      mayInvest(client);
      if (!bodyOf(request).agree_terms) throw refuseField('agree_terms', 'Please agree to continue');
      const { partner_code: code } = readAnswers(request, investorForm);
      if (code && !/^[A-Z0-9]{4,12}$/i.test(String(code))) throw refuseField('partner_code', 'We don’t know this partner code');
      const { tokens, account } = invest(request, client);
      return { data: tokenRecord(tokens, account) };
    });
  });
  app.post(`${base}/accounts/investors`, (request) => {
    const client = sessions.clientOf(request);
    return once(client, request, () => {
      mayInvest(client);
      const { tokens, account } = invest(request, client);
      return { data: { ...tokens, login: account.id } };
    });
  });

  app.post(`${base}/user/waiting-list`, (request) => {
    const { role } = bodyOf(request);
    waiting.set(sessions.clientOf(request), role === 'manager' ? role : 'investor');
    return { data: {} };
  });

  const logIn = (name: 'tradingAccountId' | 'username') =>
    app.post(`/pubapi/users/v1/social/login/${name === 'username' ? 'email' : 'account'}`, (request, reply) => {
      const body = bodyOf(request);
      const client = clients.find(
        ({ email, password, accounts, secondFactor, refused }) =>
          password === body.password &&
          !secondFactor &&
          !refused &&
          (name === 'username' ? email === body.username : accounts.some(({ id }) => id === Number(body.tradingAccountId))),
      );
      if (!client) throw new Refusal(400, 'failedToLoginUser');
      return enter(world, request, reply, client);
    });
  logIn('username');
  logIn('tradingAccountId');
  app.post('/pubapi/users/v1/social/login/refresh', (request) => ({
    data: sessions.renew(request.raw, bodyOf(request).refreshToken || undefined).tokens,
  }));
  for (const name of ['extend', 'refresh']) {
    app.post(`${base}/session/${name}`, (request) => {
      sessions.clientOf(request);
      return { data: { id: randomUUID() } };
    });
  }
  app.get(`${base}/maintenance`, () => ({ data: [] }));

  app.get(`${base}/exchange-rates`, (request) => {
    const { source = 'USD', destination = 'USD' } = request.query as Record<string, string>;
    const direct = [source + destination, destination + source].filter((name) => world.market.instruments.has(name));
    return {
      data: { paths: direct.slice(0, 1), symbols: direct.slice(0, 1), rate: dealing.money.rate(source, destination, false) },
    };
  });

  app.post(`${base}/webtrader/socket-uri`, (request) => {
    const client = sessions.clientOf(request);
    const book = dealing.books.get(Number(bodyOf(request).login));
    if (book?.client !== client) throw refuse('WebTraderRequestFailed');
    return { data: { socketUri: webtrader.addressOf(request, webtrader.ticketFor(book)) } };
  });
  // The trading platform's own gateway: its address, its links, and the log-in that they lead to.
  const homeOf = (request: FastifyRequest) => `${request.protocol}://${request.host}/webtrader`;
  app.post('/GetServerUri', (request) => ({ mServerUri: `${homeOf(request)}/home/${readText(bodyOf(request), 'mLogin')}` }));
  app.get('/webtrader/home/:login', (request) => {
    const login = Number((request.params as { login: string }).login);
    if (!dealing.books.has(login)) throw notFound();
    return { mLoginUri: `${homeOf(request)}/login`, mWebSocketUri: webtrader.addressOf(request) };
  });
  app.post('/webtrader/login', (request, reply) => {
    const { mUserId, mPassword } = bodyOf(request);
    const book = dealing.books.get(Number(mUserId));
    if (!book || book.client.password !== mPassword) throw new Refusal(401, 'unauthorized');
    reply.header('set-cookie', `webtrader=${webtrader.ticketFor(book)}; Path=/webtrader; HttpOnly; SameSite=Strict`);
    return { mLogin: book.account.id, mServerTime: clock.now() };
  });
  app.get(`${base}/feed/posts`, () => ({ data: [] }));
  app.get(`${base}/feed/comments`, () => ({ data: [] }));
}
