import { type Signal, inject } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { Events } from '@ngrx/signals/events';
import { PATHS } from '@wv/core/config';
import { ServerTimeService } from '@wv/core/data-access';
import { UserStore } from '@wv/domains/shared/user';
import type { SocialCompetition } from '@wv/social-trading/core/competitions';
import { apiGatewayEvents } from '@wv/social-trading/core/users';
import { injectAuthService } from '@wv/tokens/auth';
import {
  EMPTY,
  type Observable,
  distinctUntilChanged,
  filter,
  finalize,
  ignoreElements,
  map,
  merge,
  mergeMap,
  of,
  switchMap,
  tap,
  timer,
} from 'rxjs';
import { competitionEvents } from '../competitions.events';
import { CompetitionsLiveSocket } from './competitions-live-socket';

/** In ms, after the time at which the gateway gives up the search. */
const MARGIN = 2_000;

/**
 * While the client waits for an opponent, on whichever page, the live socket stays open. The match leads them to its page. Should
 * the socket be down, the competitions are read once the wait is over.
 */
export function awaitDuel(competitions: Signal<readonly SocialCompetition[]>): Observable<unknown>[] {
  const [events, live, user, router] = [inject(Events), inject(CompetitionsLiveSocket), inject(UserStore), inject(Router)];
  const [clock, { clientId }] = [inject(ServerTimeService), injectAuthService()];
  /** Matches that the client is on the way into, or has been led to. */
  const entered = new Set<string>();
  let waitsSince = Infinity;

  /** An account has been opened for the duel: the session needs tokens that know it. */
  const enter = (newCompetitionId: string) => {
    if (entered.has(newCompetitionId)) return EMPTY;
    entered.add(newCompetitionId);
    return of(apiGatewayEvents.refreshTokenSocialCompetition({ newCompetitionId, navigateToTheNewCompetition: false }));
  };
  const queue$ = toObservable(competitions).pipe(
    map((all) => all.find(({ _additional }) => _additional?.queue)?._additional?.queue),
    distinctUntilChanged((one, other) => one?.id === other?.id),
  );

  return [
    queue$.pipe(
      switchMap((queue) => {
        if (!queue) return EMPTY;
        const now = clock.getDate().getTime();
        waitsSince = Math.min(waitsSince, now);
        const release = live.follow(`profile.${clientId()}`);
        return timer(Math.max(0, Date.parse(queue.expiresAt) - now) + MARGIN).pipe(
          map(() => competitionEvents.initList({ isRefresh: true })),
          finalize(release),
        );
      }),
    ),
    merge(
      live.messages$.pipe(
        filter(({ event }) => event === 'ONE_VS_ONE_MATCHED'),
        map(({ data }) => (data as { newCompetitionId: string }).newCompetitionId),
      ),
      events.on(competitionEvents.initListSuccess).pipe(
        mergeMap(({ payload }) =>
          ('tiers' in payload ? [] : payload.competitions).filter(
            (each) => each.isDuel && each.isParticipating && Date.parse(each.startsAt) >= waitsSince,
          ),
        ),
        map(({ id }) => id),
      ),
    ).pipe(mergeMap(enter)),
    events.on(apiGatewayEvents.refreshTokenOnJoinCompetitionSuccess).pipe(
      tap(({ payload: { newCompetitionId } }) => {
        if (!newCompetitionId || !entered.has(newCompetitionId)) return;
        waitsSince = Infinity;
        user.notifyAccountCreated();
        void router.navigate([PATHS.competitions, newCompetitionId]);
      }),
      ignoreElements(),
    ),
  ];
}
