/** Short names of members by their long ones; a member that holds a record, or a list of them, has those of the record too. */
interface Keys {
  readonly [name: string]: string | readonly [short: string, within: Keys];
}

const money: Keys = { amount: 'am', currency: 'c' };
const avatar: Keys = { url: 'u', id: 'i', club: 'c', isPersonal: 'ip' };
const competition: Keys = { competitionId: 'cid', title: 't' };
const position: Keys = {
  profile: ['pr', { avatar: ['av', avatar], username: 'u' }],
  competitionId: 'cid',
  position: ['po', { volume: 'v', symbol: ['s', { name: 'n', icon: 'i' }], price: 'pr', direction: 'd' }],
};

/** Every event of the live socket by its code: its full name, and the short names in it. */
export const FRAMES = {
  PRU: [
    'PROFILE_RANKS_UPDATED',
    {
      ...{ competitionId: 'cid', rank: 'r', equity: 'e', timestamp: 't', maxEquity: 'me' },
      ...{ hasTradingActivity: 'hta', updatedAt: 'uat' },
    },
  ],
  OVOM: ['ONE_VS_ONE_MATCHED', { profileId: 'pid', competitionId: 'cid', newCompetitionId: 'ncid', competitionQueueId: 'cqid' }],
  OVOE: ['ONE_VS_ONE_EXPIRED', { competitionQueueId: 'cqid', profileId: 'pid', competitionId: 'cid', expiredAt: 'eat' }],
  CR: [
    'COMPETITION_RANKED',
    {
      competitionId: 'cid',
      data: [
        'd',
        {
          ...{ equity: 'e', hasTradingActivity: 'hta', participantId: 'parid', rank: 'r', updatedAt: 'uat', username: 'u' },
          avatar: ['av', avatar],
        },
      ],
      meta: ['m', { last_page: 'lp', page: 'p', total: 't' }],
      ...{ page: 'p', timestamp: 't' },
    },
  ],
  CS: ['COMPETITION_STARTED', competition],
  CE: ['COMPETITION_ENDED', competition],
  PPU: [
    'PRIZE_POOL_UPDATED',
    {
      competitionId: 'cid',
      prizePool: ['pp', { type: 'tp', total: ['t', money], prizes: ['p', { type: 't', rank: 'r', money: ['m', money] }] }],
    },
  ],
  CP: [
    'COMPETITION_PAYMENT',
    { competitionId: 'cid', reason: 'r', username: 'u', amount: ['am', money], avatar: ['av', avatar] },
  ],
  LSU: ['LIVE_STATS_UPDATED', { stats: ['s', { competitionType: 'ct', onlineUsers: 'ou', prizePool: ['pp', money] }] }],
  PCR: ['POSITION_CREATED', position],
  PCL: ['POSITION_CLOSED', position],
  UD: [
    'USER_DISQUALIFIED',
    {
      competitionId: 'cid',
      data: [
        'd',
        {
          ...{ name: 'n', targetValue: 'tv', currentValue: 'cv', isEligible: 'ie' },
          payload: ['p', { currentEquity: 'ce', maxEquity: 'me', borderEquity: 'be' }],
        },
      ],
    },
  ],
} as const satisfies Record<string, readonly [name: string, keys: Keys]>;
export type FrameCode = keyof typeof FRAMES;

/** The same record under short names; members without one stay away, and a direction becomes a number. */
export function shorten(value: unknown, keys: Keys): unknown {
  if (Array.isArray(value)) return value.map((item) => shorten(item, keys));
  if (typeof value !== 'object' || !value) return value;
  return Object.fromEntries(
    Object.entries(value).flatMap(([name, member]) => {
      const key = keys[name];
      if (!key) return [];
      if (name === 'direction') return [[key, member === 'BUY' ? 1 : 2]];
      return [typeof key === 'string' ? [key, member] : [key[0], shorten(member, key[1])]];
    }),
  );
}
