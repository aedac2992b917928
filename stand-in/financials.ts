/*
 * Answers a request for the money of a client's accounts, split into real and demo, on a v1 and a
 * v2 path that behave alike. The session gives the client, an optional filter narrows the
 * accounts, and entryOf shapes each of them.
 */
import type { Account } from './clients.ts';
import { SERVER_TIME_ZONE } from './clock.ts';
import type { Area } from './gateway.ts';

/** The money of the client's accounts. */
export const financials: Area = (app, { clock, sessions }) => {
  // Open positions play no part here: equity is the plain balance, and margin is 0.
  const entryOf = (account: Account) => ({
    tradingAccountId: account.id,
    accountStatus: 'ACTIVE',
    accountFinancialsDto: {
      balance: account.balance,
      credit: account.credit,
      currency: account.currency,
      equity: account.balance,
      margin: 0,
      prevDayEquity: account.balance,
    },
  });
  for (const version of ['v1', 'v2']) {
    app.get(`/pubapi/trades/${version}/financials`, (request) => {
      const client = sessions.clientOf(request);
      const { activeAccountOnly } = request.query as { activeAccountOnly?: string };
      // The header is text, so the id is compared as text; if none matches, both lists come out
      // empty.
      const accounts =
        activeAccountOnly === 'true'
          ? client.accounts.filter(({ id }) => String(id) === request.headers['vz-trading-account-id'])
          : client.accounts;
      return {
        data: {
          ticksViaWebTrader: false,
          serverTime: new Date(clock.now()).toISOString(),
          serverTimeZone: SERVER_TIME_ZONE,
          realAccounts: accounts.filter(({ real }) => real).map(entryOf),
          demoAccounts: accounts.filter(({ real }) => !real).map(entryOf),
        },
      };
    });
  }
};
