import type { EventInstance } from '@ngrx/signals/events';
import {
  type CompetitionRankingPage,
  type CompetitionRankingRow,
  CompetitionPrizePoolSchema,
  type ProfileRank,
} from '@wv/social-trading/core/competitions';
import { refreshSocialCompetitions } from '@wv/social-trading/core/users';
import { type LiveStats, competitionEvents, rankingsEvents } from '../competitions.events';
import type { LiveMessage } from './read-frame';

type OfCompetition = { competitionId: string };
type Meaning = EventInstance<string, unknown> | undefined;

const isRow = (row: Partial<CompetitionRankingRow>) =>
  !!row.participantId && Number.isFinite(row.rank) && Number.isFinite(row.equity);

/**
 * What each message of the live socket means for the stores. Payments and trades are only passed to the page that shows them. What
 * isn't as it should be is left out: the next message is as good as ever.
 */
const EVENTS = {
  PROFILE_RANKS_UPDATED: (data: ProfileRank): Meaning => competitionEvents.updateListRankings(data),
  COMPETITION_RANKED: ({ competitionId, ...rankings }: CompetitionRankingPage & OfCompetition): Meaning =>
    Array.isArray(rankings.data)
      ? rankingsEvents.update({ competitionId, rankings: { ...rankings, data: rankings.data.filter(isRow) } })
      : undefined,
  COMPETITION_STARTED: (data: OfCompetition): Meaning => competitionEvents.startedUpdate(data),
  COMPETITION_ENDED: (data: OfCompetition): Meaning => competitionEvents.endedUpdate(data),
  PRIZE_POOL_UPDATED: ({ competitionId, prizePool }: OfCompetition & { prizePool: unknown }): Meaning => {
    const { data } = CompetitionPrizePoolSchema.safeParse(prizePool);
    return data && competitionEvents.updatePrizePool({ competitionId, prizePool: data });
  },
  LIVE_STATS_UPDATED: (data: { stats: LiveStats[] }): Meaning => competitionEvents.initLiveStatsSuccess(data),
  USER_DISQUALIFIED: ({ competitionId }: OfCompetition): Meaning =>
    competitionEvents.updateStatus({ competitionId, status: 'Kicked' }),
  /** The way into the duel is free again, and the fee is back in the wallet. */
  ONE_VS_ONE_EXPIRED: (): Meaning => refreshSocialCompetitions(),
} as const;

export const eventsOf = ({ event, data = {} }: LiveMessage): EventInstance<string, unknown>[] => {
  const meaning = Object.hasOwn(EVENTS, event) && EVENTS[event as keyof typeof EVENTS](Object(data) as never);
  return meaning ? [meaning] : [];
};
