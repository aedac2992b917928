import { type Area, badInput, bodyOf, readNumber } from '../gateway.ts';
import { doOnce } from '../once.ts';
import { CURRENCY, receivers, recordOf } from './wallets.ts';

const LEAST_TRANSFER = 10;

/** The balance that belongs to the client rather than to a trading account. */
export const wallet: Area = (app, { dealing, sessions, wallets }) => {
  const once = doOnce();

  app.get('/pubapi/users/v1/user/wallet', (request) => {
    const client = sessions.clientOf(request);
    return {
      data: {
        balance: { amount: wallets.of(client).balance, currency: CURRENCY },
        minimum_withdrawal_amount: LEAST_TRANSFER,
        trading_accounts: receivers(client).map(recordOf),
        eligible_for_bonus: client.segments.includes('bonus'),
      },
    };
  });
  app.get('/pubapi/users/v1/user/wallet/transactions', (request) => ({
    data: { transactions: wallets.of(sessions.clientOf(request)).entries },
  }));
  app.post('/pubapi/users/v1/user/wallet/withdrawal', (request) => {
    const client = sessions.clientOf(request);
    return once(client, request, () => {
      const body = bodyOf(request);
      const kept = wallets.of(client);
      const account = receivers(client).find(({ id }) => id === body.account_id);
      const book = account && dealing.books.get(account.id);
      if (!book) throw badInput({ account_id: 'Choose one of your trading accounts' });
      const amount = readNumber(body, 'amount', (value) => value > 0 && value <= kept.balance);
      if (amount < LEAST_TRANSFER && amount !== kept.balance) throw badInput({ amount: `At least $${LEAST_TRANSFER}` });
      const moved = dealing.move(book, amount, CURRENCY);
      wallets.move(client, -amount, { type: 'WITHDRAWAL', details: 'Transfer to trading account', account, moved });
      return { data: { transaction_id: dealing.nextId() } };
    });
  });
};
