import type { Client } from '../clients/clients.ts';
import { type Area, badInput } from '../gateway.ts';
import { ofEach } from '../of-each.ts';
import { doOnce } from '../once.ts';

const base = '/pubapi/loyalty/v1/raf';
const DAY = 86_400_000;
const REWARD = 35;

type Status = 'SUCCESSFUL' | 'PENDING' | 'EXPIRED' | 'INELIGIBLE';

const friends: [name: string, daysAgo: number, status: Status][] = [
  ['Tomás Keller', 3, 'SUCCESSFUL'],
  ['Priya Nair', 9, 'PENDING'],
  ['Lucas Moreau', 20, 'SUCCESSFUL'],
  ['Anna Bergström', 26, 'EXPIRED'],
  ['Jonas Weber', 48, 'SUCCESSFUL'],
  ['Mira Kovač', 75, 'SUCCESSFUL'],
  ['Hugo Almeida', 110, 'PENDING'],
  ['Sara Lind', 190, 'INELIGIBLE'],
];

const partsOf = (time: number) => {
  const date = new Date(time);
  return { year: date.getUTCFullYear(), month: date.getUTCMonth() + 1, day: date.getUTCDate() };
};

/** Friends whom a client has invited. Mail to "@bounce.example.com" reaches nobody. */
export const referrals: Area = (app, { clock, sessions }) => {
  const invitedBy = ofEach<Client, Set<string>>(() => new Set());
  const friendsOf = ({ email }: Client) => (email.startsWith('elena.marin@') ? friends : []);

  app.get(`${base}/v2/promotions/participant`, (request) => {
    const client = sessions.clientOf(request);
    const totals = Object.fromEntries(
      (['SUCCESSFUL', 'PENDING', 'EXPIRED', 'INELIGIBLE'] as const).map((status) => {
        const count = friendsOf(client).filter(([, , each]) => each === status).length;
        return [status, { count, amount: status === 'SUCCESSFUL' ? count * REWARD : 0 }];
      }),
    );
    return {
      participantId: client.profileId,
      brandAccountId: client.profileId,
      isValidated: true,
      refStatus: {
        token: {
          value: `${client.firstName[0]}${client.lastName[0]}7K2Q9XD${client.profileId % 100}`.toUpperCase(),
          localizedMessage: 'raf_sendYourLink',
          applicationDomain: 'members.example.com',
        },
        packages: {
          value: {
            limit: { type: 'MONEY', money: { currency: 'USD', amount: 5000 } },
            packages: [{ size: 1, amount: REWARD }],
          },
        },
        totals,
        remainingLots: 0,
        requiredLots: 1,
      },
      recStatus: { value: null },
    };
  });

  app.get(`${base}/promotions/history`, (request) => {
    const query = request.query as Record<string, string>;
    const [from, to] = ['from-date', 'to-date'].map((name) => {
      const time = Date.parse(query[name]);
      if (!/^\d{4}-\d\d-\d\d$/.test(query[name] ?? '') || Number.isNaN(time)) throw badInput({ [name]: 'a day is missing' });
      return time;
    });
    return friendsOf(sessions.clientOf(request))
      .map(([name, daysAgo, status]) => ({ name, time: clock.now() - daysAgo * DAY, status }))
      .filter(({ time }) => time >= from && time < to + DAY)
      .map(({ name, time, status }) => ({
        mConnection: {
          mName: name,
          mConnectionDate: partsOf(time),
          mEventDate: partsOf(time),
          mStatus: status,
          mExpirationDate: { value: partsOf(time + 90 * DAY) },
        },
        mReward: {
          value: {
            ...(status === 'SUCCESSFUL' && { mAmount: { mType: 'MONEY', mMoney: { mCurrency: 'USD', mAmount: REWARD } } }),
            mStatus: status,
          },
        },
      }));
  });

  const once = doOnce();
  app.post(`${base}/promotions/notify`, (request) => {
    const client = sessions.clientOf(request);
    const invited = invitedBy(client);
    if (!Array.isArray(request.body)) throw badInput({ email: 'a list of invitations is missing' });
    const invitations = request.body as { email: string }[];
    const invite = ({ email }: { email: string }) => {
      if (email.endsWith('@bounce.example.com')) return { status: 'FAILURE' };
      const status = invited.has(email) ? 'ALREADY_SENT' : 'SUCCESS';
      invited.add(email);
      return { status };
    };
    return once(client, request, () => ({ results: invitations.map(invite) }));
  });
};
