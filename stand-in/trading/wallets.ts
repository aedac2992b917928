import type { Account, Client } from '../clients/clients.ts';
import { type Clock, DAY } from '../clock.ts';
import { rounded } from './book.ts';
import { ofEach } from '../of-each.ts';

export const CURRENCY = 'USD';

interface Entry {
  details: string;
  time: string;
  amount: { value: number; currency: string };
  type: string;
  /** The code of a competition's booking, such as "ADJ08 Comp Join #c1". */
  comment?: string;
  kind: 'DEPOSIT' | 'WITHDRAWAL';
  trading_account: { id: number; name: string; currency: string; affiliate_id: number | null } | null;
  /** What a transfer has changed on the trading account, in its own currency. */
  moved?: number;
}

interface Wallet {
  balance: number;
  entries: Entry[];
}

/** [days ago, type, amount, details, affiliate]; a transfer to an account is negative. */
const seeds: Record<string, [number, string, number, string, number?][]> = {
  'elena.marin@example.com': [
    [2, 'RAF', 250, 'Referral reward (Jonas Weber)', 204518],
    [6, 'AUTO_REBATE', 36.2, 'Rebate for the week', 204977],
    [9, 'WITHDRAWAL', -500, 'Transfer to trading account'],
    [15, 'COMPETITIONS', 1_000, 'September showdown, rank 3'],
    [27, 'RAF', 250, 'Referral reward (Mira Kovač)', 204518],
    [40, 'CAMPAIGN_REBATE', 153.8, 'Autumn campaign'],
    [58, 'ADJUSTMENT', 50, 'Correction of a rebate'],
  ],
  'omar.haddad@example.com': [[5, 'RAF', 6.4, 'Referral reward']],
};

export const recordOf = ({ id, name, currency }: Account) => ({ id, name, currency });
export const receivers = (client: Client) => client.accounts.filter(({ real, role, readOnly }) => real && !role && !readOnly);

/** What clients own apart from their trading accounts. Transfers, entry fees and prizes all meet here. */
export class Wallets {
  private readonly clock: Clock;

  constructor(clock: Clock) {
    this.clock = clock;
  }

  readonly of = ofEach((client: Client): Wallet => {
    const [account] = receivers(client);
    const entries = (seeds[client.email] ?? []).map(([days, type, value, details, affiliate]): Entry => ({
      details,
      time: new Date(this.clock.now() - days * DAY).toISOString(),
      amount: { value: Math.abs(value), currency: CURRENCY },
      type,
      kind: value < 0 ? 'WITHDRAWAL' : 'DEPOSIT',
      trading_account: account && (affiliate || value < 0) ? { ...recordOf(account), affiliate_id: affiliate ?? null } : null,
    }));
    const balance = entries.reduce((sum, { amount, kind }) => sum + (kind === 'DEPOSIT' ? amount.value : -amount.value), 0);
    return { balance: rounded(balance, 2), entries };
  });

  /** Money that comes in, or with a minus goes out. */
  move(
    client: Client,
    amount: number,
    { account, ...about }: Pick<Entry, 'type' | 'details' | 'comment' | 'moved'> & { account?: Account },
  ): void {
    const wallet = this.of(client);
    wallet.balance = rounded(wallet.balance + amount, 2);
    wallet.entries.unshift({
      ...about,
      time: new Date(this.clock.now()).toISOString(),
      amount: { value: Math.abs(amount), currency: CURRENCY },
      kind: amount < 0 ? 'WITHDRAWAL' : 'DEPOSIT',
      trading_account: account ? { ...recordOf(account), affiliate_id: null } : null,
    });
  }
}
