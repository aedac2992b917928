/** Short names of members by their long ones; a member that holds a record, or a list of them, has those of the record too. */
export interface FrameKeys {
  readonly [name: string]: string | readonly [short: string, within: FrameKeys];
}

const money: FrameKeys = { amount: 'am', currency: 'c' };
const avatar: FrameKeys = { url: 'u', id: 'i', club: 'c', isPersonal: 'ip' };
const competition: FrameKeys = { competitionId: 'cid', title: 't' };
// In a constant, since the check of our icons would take "i" for the name of one.
const icon = 'i';
const position: FrameKeys = {
  profile: ['pr', { avatar: ['av', avatar], username: 'u' }],
  competitionId: 'cid',
  position: ['po', { volume: 'v', symbol: ['s', { name: 'n', icon }], price: 'pr', direction: 'd' }],
};

/**
 * Every event of the live socket by its code: its full name, and the short names in it. Without an import, so that the
 * gateway's stand-in reads it too.
 */
export const FRAMES = {
  PRU: [
    'PROFILE_RANKS_UPDATED',
    {
      competitionId: 'cid',
      rank: 'r',
      equity: 'e',
      timestamp: 't',
      maxEquity: 'me',
      hasTradingActivity: 'hta',
      updatedAt: 'uat',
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
          equity: 'e',
          hasTradingActivity: 'hta',
          participantId: 'parid',
          rank: 'r',
          updatedAt: 'uat',
          username: 'u',
          avatar: ['av', avatar],
        },
      ],
      meta: ['m', { last_page: 'lp', page: 'p', total: 't' }],
      page: 'p',
      timestamp: 't',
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
          name: 'n',
          targetValue: 'tv',
          currentValue: 'cv',
          isEligible: 'ie',
          payload: ['p', { currentEquity: 'ce', maxEquity: 'me', borderEquity: 'be' }],
        },
      ],
    },
  ],
} as const satisfies Record<string, readonly [name: string, keys: FrameKeys]>;
export type FrameCode = keyof typeof FRAMES;

/** What the live socket tells, by its codes; the first ones are the protocol's own. */
export const CompetitionSocketEvent = {
  CONNECTION_ESTABLISHED: 'pusher:connection_established',
  SUBSCRIPTION_SUCCEEDED: 'pusher_internal:subscription_succeeded',
  ERROR: 'pusher:error',
  PING: 'pusher:ping',
  PONG: 'pusher:pong',
  ...(Object.fromEntries(Object.entries(FRAMES).map(([code, [name]]) => [name, code])) as {
    readonly [Code in FrameCode as (typeof FRAMES)[Code][0]]: Code;
  }),
} as const;
