import type { EventInstance } from '@ngrx/signals/events';
import type { CompetitionPrizePool, CompetitionRankingPage, ProfileRank } from '@wv/social-trading/core/competitions';
import { refreshSocialCompetitions } from '@wv/social-trading/core/users';
import { type LiveStats, competitionEvents, rankingsEvents } from '../competitions.events';
import type { LiveMessage } from './read-frame';

type OfCompetition = { competitionId: string };

/** What each message of the live socket means for the stores. Payments and trades are only told to the page that shows them. */
const EVENTS = {
  PROFILE_RANKS_UPDATED: (data: ProfileRank) => competitionEvents.updateListRankings(data),
  COMPETITION_RANKED: ({ competitionId, ...rankings }: CompetitionRankingPage & OfCompetition) =>
    rankingsEvents.update({ competitionId, rankings }),
  COMPETITION_STARTED: (data: OfCompetition) => competitionEvents.startedUpdate(data),
  COMPETITION_ENDED: (data: OfCompetition) => competitionEvents.endedUpdate(data),
  PRIZE_POOL_UPDATED: (data: OfCompetition & { prizePool: CompetitionPrizePool }) => competitionEvents.updatePrizePool(data),
  LIVE_STATS_UPDATED: (data: { stats: LiveStats[] }) => competitionEvents.initLiveStatsSuccess(data),
  USER_DISQUALIFIED: ({ competitionId }: OfCompetition) => competitionEvents.updateStatus({ competitionId, status: 'Kicked' }),
  /** The way into the duel is free again, and the fee is back in the wallet. */
  ONE_VS_ONE_EXPIRED: () => refreshSocialCompetitions(),
} as const;

export const eventsOf = ({ event, data }: LiveMessage): EventInstance<string, unknown>[] =>
  Object.hasOwn(EVENTS, event) ? [EVENTS[event as keyof typeof EVENTS](data as never)] : [];
