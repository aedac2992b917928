import { Injector, type Signal, inject } from '@angular/core';
import { Events } from '@ngrx/signals/events';
import type { SocialCompetition } from '@wv/social-trading/core/competitions';
import { type Observable, filter, ignoreElements, map, mergeMap } from 'rxjs';
import { competitionEvents, participantEvents } from '../competitions.events';

/** Enters a competition for whoever asks by an event. It ends in an event, too. */
export function answerJoin(competitions: Signal<Readonly<Record<string, SocialCompetition>>>): Observable<never> {
  const [events, injector] = [inject(Events), inject(Injector)];
  return events.on(competitionEvents.join, participantEvents.initRebuy).pipe(
    map(({ type, payload }) => ({
      competition: competitions()[payload.competitionId],
      way: type === competitionEvents.join.type ? ('join' as const) : ('buyInAgain' as const),
    })),
    filter(({ competition }) => !!competition),
    mergeMap(async ({ competition, way }) => injector.get((await import('./entries')).Entries)[way](competition)),
    ignoreElements(),
  );
}
