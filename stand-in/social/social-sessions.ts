import { randomUUID } from 'node:crypto';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { enter } from '../clients/entry.ts';
import { Refusal, bodyOf, notFound, readText } from '../gateway.ts';
import type { World } from '../world.ts';
import { refuse } from './refusals.ts';
import type { Social } from './social.ts';

/** Ways into social trading that the members' area doesn't need, and those to the trading platform. */
export function sessionRoutes(app: FastifyInstance, base: string, world: World, { webtrader }: Social): void {
  const { clients, clock, dealing, sessions } = world;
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
}
