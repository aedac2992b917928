import { type Signal, inject } from '@angular/core';
import { Events } from '@ngrx/signals/events';
import {
  type CompetitionRankingRow,
  CompetitionSocketEvent,
  SocialCompetitionMapper,
  SocialCompetitionService,
} from '@wv/social-trading/core/competitions';
import { endIn } from '@wv/social-trading/core/gateway';
import { refreshSocialCompetitions } from '@wv/social-trading/core/users';
import { injectWhileSameClient } from '@wv/tokens/auth';
import { type Observable, filter, ignoreElements, map, mergeMap, skip, switchMap, tap, timer } from 'rxjs';
import { competitionEvents as competition, prizesEvents, rankingsEvents } from './competitions.events';
import { CompetitionsLiveSocket } from './live/competitions-live-socket';
import { eventsOf } from './live/live-events';
import { PER_PAGE } from './one/places';

/** In ms. */
const WAIT_AFTER_LOSS = 30_000;

interface ShownRankings {
  readonly competitionId: string | null;
  readonly usersRanking: readonly Pick<CompetitionRankingRow, 'rank'>[];
}

/** The pages from which the rows of a leaderboard have come. */
const pagesOf = ({ competitionId, usersRanking }: ShownRankings) =>
  competitionId
    ? [...new Set(usersRanking.map(({ rank }) => Math.ceil(rank / PER_PAGE)))].map((page) => ({ competitionId, page }))
    : [];

/** What the competitions store asks the gateway for, and hears from the live socket. */
export function answerCompetitionEvents(shown: Signal<ShownRankings>): Observable<unknown>[] {
  const [events, api, live] = [inject(Events), inject(SocialCompetitionService), inject(CompetitionsLiveSocket)];
  const whileSame = injectWhileSameClient();
  const decorate = SocialCompetitionMapper.getSocialCompetition;
  const rankingsOf = (competitionId: string, page: number) =>
    api.getRankings(competitionId, { page }).pipe(
      whileSame(),
      map((rankings) => ({ competitionId, rankings })),
    );
  return [
    events.on(competition.initCompetitions, competition.initList, refreshSocialCompetitions).pipe(
      filter(({ payload }) => !payload?.tiers),
      switchMap(() =>
        api.getList().pipe(
          whileSame(),
          endIn(
            ({ data }) => competition.initListSuccess({ competitions: data.map(decorate) }),
            (error) => competition.initListFailure({ error }),
          ),
        ),
      ),
    ),
    events.on(competition.initSingle).pipe(
      mergeMap(({ payload: { competitionId } }) =>
        api.getById(competitionId).pipe(
          whileSame(),
          endIn(
            ({ data }) => competition.initSingleSuccess({ competition: decorate(data) }),
            (error) => competition.initSingleFailure({ error }),
          ),
        ),
      ),
    ),
    events.on(prizesEvents.init).pipe(
      switchMap(({ payload: { competitionId } }) =>
        api.getPrizes(competitionId).pipe(
          whileSame(),
          endIn(
            ({ data: prizes }) => prizesEvents.success({ competitionId, prizes }),
            (error) => prizesEvents.failure({ error }),
          ),
        ),
      ),
    ),
    events
      .on(rankingsEvents.init)
      .pipe(
        switchMap(({ payload: { competitionId } }) =>
          rankingsOf(competitionId, 1).pipe(endIn(rankingsEvents.initSuccess, (error) => rankingsEvents.initFailure({ error }))),
        ),
      ),
    events
      .on(rankingsEvents.fetch)
      .pipe(
        mergeMap(({ payload: { competitionId, page } }) =>
          rankingsOf(competitionId, page).pipe(
            endIn(rankingsEvents.fetchSuccess, (error) => rankingsEvents.fetchFailure({ error })),
          ),
        ),
      ),
    live.messages$.pipe(mergeMap(eventsOf)),
    // We have missed whatever happened while the line was down.
    live.messages$.pipe(
      filter(({ event }) => event === CompetitionSocketEvent.CONNECTION_ESTABLISHED),
      skip(1),
      mergeMap(() => [competition.initList({ isRefresh: true }), ...pagesOf(shown()).map(rankingsEvents.fetch)]),
    ),
    events.on(competition.connectionLost).pipe(
      switchMap(() => timer(WAIT_AFTER_LOSS)),
      filter(() => live.isFollowed),
      tap(() => live.connect()),
      ignoreElements(),
    ),
  ];
}
