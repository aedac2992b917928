import { type } from '@ngrx/signals';
import { event } from '@ngrx/signals/events';
import type {
  CompetitionPrizePool,
  CompetitionRankingPage,
  CompetitionStats,
  CompetitionTier,
  Leaderboard,
  ProfileRank,
  SocialCompetition,
} from '@wv/social-trading/core/competitions';

type Failure = { error: unknown };
type OfCompetition = { competitionId: string };
type Details = Readonly<Record<string, unknown>>;
export type LiveStats = { competitionType: string; onlineUsers: number; prizePool: { amount: number; currency: string } };
/** Tiered competitions, an older kind, are asked for by name. */
type Tiers = { tiers: readonly CompetitionTier[]; isLeaderboard: boolean };
type OfTier = { tierId?: string };
type OfParticipant = OfCompetition & { profileId: string };
type Prizes = OfCompetition & { prizes: CompetitionPrizePool['prizes'] };
type Rankings = OfCompetition & { rankings: CompetitionRankingPage };

export const competitionEvents = {
  initCompetitions: event('[SocialCompetitions] Init Competitions'),
  initList: event('[SocialCompetitions] Init List', type<{ isRefresh?: boolean; tiers?: 'leaderboard' | 'list' }>()),
  initListSuccess: event(
    '[SocialCompetitions] Init List Success',
    type<{ competitions: readonly SocialCompetition[] } | Tiers>(),
  ),
  initListFailure: event('[SocialCompetitions] Init List Failure', type<Failure>()),
  initLiveStats: event('[SocialCompetitions] Init Live Stats'),
  initLiveStatsSuccess: event('[SocialCompetitions] Init Live Stats Success', type<{ stats: readonly LiveStats[] }>()),
  initLiveStatsFailure: event('[SocialCompetitions] Init Live Stats Failure', type<Failure>()),
  initSingle: event('[SocialCompetitions] Init Single Competition', type<OfCompetition & OfTier>()),
  initSingleSuccess: event(
    '[SocialCompetitions] Init Single Competition Success',
    type<{ competition: SocialCompetition } | { leaderboard: Leaderboard }>(),
  ),
  initSingleFailure: event('[SocialCompetitions] Init Single Competition Failure', type<Failure>()),
  /** The client's own standing, in one competition. */
  updateListRankings: event('[SocialCompetitions] Update List Rankings', type<ProfileRank>()),
  updatePrizePool: event('[SocialCompetitions] Update Prize Pool', type<OfCompetition & { prizePool: CompetitionPrizePool }>()),
  endedUpdate: event('[SocialCompetitions] Competition Ended Update', type<OfCompetition>()),
  startedUpdate: event('[SocialCompetitions] Competition Started Update', type<OfCompetition>()),
  eventsSuccess: event('[SocialCompetitions] Competition Events Success'),
  updateIsReveal: event('[SocialCompetitions] Update is Reveal Property', type<OfCompetition & { participantId: string }>()),
  /** "Kicked" for a client who is out. */
  updateStatus: event('[SocialCompetitions] Update Competition Status', type<OfCompetition & { status: string }>()),
  join: event('[SocialCompetitions] Join Competition', type<OfCompetition & OfTier & { login?: number }>()),
  joinSuccess: event('[SocialCompetitions] Join Competition Success', type<OfCompetition>()),
  joinFailure: event('[SocialCompetitions] Join Competition Failure', type<OfCompetition & Failure>()),
  cleanSelectedId: event('[SocialCompetitions] Clean Selected Id'),
  /** By its id, with its inputs. */
  showDialog: event('[SocialCompetitions] Show Dialog', type<{ id: string; inputs?: Record<string, unknown> }>()),
  /** With a tier, the client's performance there begins anew. */
  confirm: event('[SocialCompetitions] Confirm', type<OfTier>()),
} as const;

export const prizesEvents = {
  init: event('[RankingsPrizes] Init By Competition Id', type<OfCompetition>()),
  success: event('[RankingsPrizes] Init Success', type<Prizes>()),
  failure: event('[RankingsPrizes] Init Failure', type<Failure>()),
} as const;

const users = 'Social Competition Users Rankings';
export const rankingsEvents = {
  init: event(`[CompetitionUsersRankings] Init ${users}`, type<OfCompetition>()),
  initSuccess: event(`[CompetitionUsersRankings] Init ${users} Success`, type<Rankings>()),
  initFailure: event(`[CompetitionUsersRankings] Init ${users} Failure`, type<Failure>()),
  /** One further page. */
  fetch: event(`[CompetitionUsersRankings] Fetch ${users}`, type<OfCompetition & { page: number }>()),
  fetchSuccess: event(`[CompetitionUsersRankings] Fetch ${users} Success`, type<Rankings>()),
  fetchFailure: event(`[CompetitionUsersRankings] Fetch ${users} Failure`, type<Failure>()),
  clear: event('[CompetitionUsersRankings] Clear Social Competition Users Ranking State'),
  update: event(`[CompetitionUsersRankings] Update ${users}`, type<Rankings>()),
} as const;

/** A request with its two ends. */
const request = <const Name extends string>(name: Name) => ({
  begin: event(`[SocialCompetitionParticipant] ${name}`, type<OfParticipant>()),
  success: event(`[SocialCompetitionParticipant] ${name} Success`, type<OfParticipant & Details>()),
  failure: event(`[SocialCompetitionParticipant] ${name} Failure`, type<Failure>()),
});

export const participantEvents = {
  initStats: event('[SocialCompetitionParticipant] Init Participant Stats', type<{ stats: CompetitionStats }>()),
  clearStats: event('[SocialCompetitionParticipant] Init Clear Participant Stats'),
  rankingChart: request('Get Ranking Chart'),
  allocation: request('Get Stat Allocation'),
  positions: request('Get Account Positions'),
  equityChart: request('Get Participant Equity Chart'),
  closedPositions: request('Get Closed Positions'),
  reveal: request('Reveal Competition Users Positions'),
  initRebuy: event('[SocialCompetitionParticipant] Init Rebuy', type<OfCompetition>()),
  rebuySuccess: event('[SocialCompetitionParticipant] Rebuy Success', type<OfCompetition>()),
  rebuyFailure: event('[SocialCompetitionParticipant] Rebuy Failure', type<Failure>()),
} as const;

export const competitionBalanceEvents = {
  init: event('[Account Balance] Init', type<{ login: number }>()),
  reset: event('[Account Balance] Reset'),
  success: event('[Account Balance] Success', type<Details>()),
  error: event('[Account Balance] Error', type<Failure>()),
  initInsufficientDialog: event('[Account Balance] Init Insufficient Dialog', type<{ lacking: number }>()),
  initInsufficientDialogSuccess: event('[Account Balance] Init Insufficient Dialog Success'),
  initInsufficientDialogError: event('[Account Balance] Init Insufficient Dialog Error'),
} as const;

export const accountTransferEvents = {
  init: event('[Account Transfer] Init', type<{ login: number; amount: number }>()),
  success: event('[Account Transfer] Success'),
  error: event('[Account Transfer] Error', type<Failure>()),
  initFundDialog: event('[Account Transfer] Init Fund Dialog'),
  initFundDialogSuccess: event('[Account Transfer] Init Fund Dialog Success'),
  initFundDialogError: event('[Account Transfer] Init Fund Dialog Error', type<Failure>()),
} as const;
