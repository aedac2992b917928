import { type Area, badInput, bodyOf, notFound, readNumber, readText } from './gateway.ts';

/** Lets tests change the world itself: prices, clients, accounts and sessions. */
export const controls: Area = (app, { clients, dealing, mails, market, sessions }) => {
  const clientWith = (email: string) => {
    const client = clients.find((each) => each.email === email);
    if (!client) throw notFound();
    return client;
  };

  app.post('/stand-in/prices', (request) => {
    const body = bodyOf(request);
    const instrument = market.instruments.get(readText(body, 'symbol'));
    if (!instrument) throw badInput({ symbol: 'There is no such instrument' });
    market.move(
      instrument,
      readNumber(body, 'bid', (bid) => bid > 0),
    );
    dealing.beat();
    return { data: market.quote(instrument) };
  });

  app.patch('/stand-in/clients/:email', (request) => {
    const client = clientWith((request.params as { email: string }).email);
    // The merge is shallow: fields left out of the body keep their values, but a list or nested
    // object in it replaces the old one whole.
    return { data: Object.assign(client, bodyOf(request)) };
  });
  app.patch('/stand-in/accounts/:id', (request) => {
    const book = dealing.books.get(Number((request.params as { id: string }).id));
    if (!book) throw notFound();
    Object.assign(book.account, bodyOf(request));
    dealing.pushMoney(book);
    return { data: book.account };
  });

  // Without an address the sessions of all clients are meant.
  app.delete('/stand-in/sessions', (request) => {
    const { email, only } = request.query as { email?: string; only?: string };
    // Anything but the exact word "access", a missing value included, means whole sessions.
    sessions.expire(email, only === 'access' ? 'access' : 'session');
    return { data: {} };
  });

  app.get('/stand-in/mails', () => ({ data: mails }));
};
