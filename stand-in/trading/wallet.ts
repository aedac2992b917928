import type { Account, Client } from '../clients/clients.ts';
import { type Area, badInput, bodyOf, readNumber } from '../gateway.ts';
import { doOnce } from '../once.ts';
import { rounded } from './book.ts';

const CURRENCY = 'USD';
const LEAST_TRANSFER = 10;
const DAY = 86_400_000;

interface Entry {
  details: string;
  time: string;
  amount: { value: number; currency: string };
  type: string;
  kind: 'DEPOSIT' | 'WITHDRAWAL';
  trading_account: { id: number; name: string; currency: string; affiliate_id: number | null } | null;
}

interface Wallet {
  balance: number;
  entries: Entry[];
}

/** [days ago, type, amount, details, affiliate]; a transfer to an account is negative. */
const seeds: Record<string, [number, string, number, string, number?][]> = {
  'elena.marin@example.com': [
    [2, 'RAF', 250, 'Referral reward (Jonas W.)', 204518],
    [6, 'AUTO_REBATE', 36.2, 'Rebate for the week', 204977],
    [9, 'WITHDRAWAL', -500, 'Transfer to trading account'],
    [15, 'COMPETITIONS', 1_000, 'September showdown, rank 3'],
    [27, 'RAF', 250, 'Referral reward (Mira K.)', 204518],
    [40, 'CAMPAIGN_REBATE', 153.8, 'Autumn campaign'],
    [58, 'ADJUSTMENT', 50, 'Correction of a rebate'],
  ],
  'omar.haddad@example.com': [[5, 'RAF', 6.4, 'Referral reward']],
};

/** The balance that belongs to the client rather than to a trading account. */
export const wallet: Area = (app, { clock, dealing, sessions }) => {
  const wallets = new Map<Client, Wallet>();
  const once = doOnce();
  const recordOf = ({ id, name, currency }: Account) => ({ id, name, currency });
  const receivers = (client: Client) => client.accounts.filter(({ real, role, readOnly }) => real && !role && !readOnly);

  const walletOf = (client: Client): Wallet => {
    const known = wallets.get(client);
    if (known) return known;
    const [account] = receivers(client);
    const entries = (seeds[client.email] ?? []).map(([days, type, value, details, affiliate]): Entry => ({
      details,
      time: new Date(clock.now() - days * DAY).toISOString(),
      amount: { value: Math.abs(value), currency: CURRENCY },
      type,
      kind: value < 0 ? 'WITHDRAWAL' : 'DEPOSIT',
      trading_account: account && (affiliate || value < 0) ? { ...recordOf(account), affiliate_id: affiliate ?? null } : null,
    }));
    const balance = entries.reduce((sum, { amount, kind }) => sum + (kind === 'DEPOSIT' ? amount.value : -amount.value), 0);
    const fresh = { balance: rounded(balance, 2), entries };
    wallets.set(client, fresh);
    return fresh;
  };

  app.get('/pubapi/users/v1/user/wallet', (request) => {
    const client = sessions.clientOf(request);
    return {
      data: {
        balance: { amount: walletOf(client).balance, currency: CURRENCY },
        minimum_withdrawal_amount: LEAST_TRANSFER,
        trading_accounts: receivers(client).map(recordOf),
        eligible_for_bonus: client.segments.includes('bonus'),
      },
    };
  });
  app.get('/pubapi/users/v1/user/wallet/transactions', (request) => ({
    data: { transactions: walletOf(sessions.clientOf(request)).entries },
  }));
  app.post('/pubapi/users/v1/user/wallet/withdrawal', (request) => {
    const client = sessions.clientOf(request);
    return once(client, request, () => {
      const body = bodyOf(request);
      const kept = walletOf(client);
      const account = receivers(client).find(({ id }) => id === body.account_id);
      const book = account && dealing.books.get(account.id);
      if (!book) throw badInput({ account_id: 'Choose one of your trading accounts' });
      const amount = readNumber(body, 'amount', (value) => value > 0 && value <= kept.balance);
      if (amount < LEAST_TRANSFER && amount !== kept.balance) throw badInput({ amount: `At least $${LEAST_TRANSFER}` });
      kept.balance = rounded(kept.balance - amount, 2);
      dealing.move(book, amount, CURRENCY);
      kept.entries.unshift({
        details: 'Transfer to trading account',
        time: new Date(clock.now()).toISOString(),
        amount: { value: amount, currency: CURRENCY },
        type: 'WITHDRAWAL',
        kind: 'WITHDRAWAL',
        trading_account: { ...recordOf(account), affiliate_id: null },
      });
      return { data: { transaction_id: dealing.nextId() } };
    });
  });
};
