import { computed, inject } from '@angular/core';
import { patchState, signalStore, withComputed, withHooks, withMethods } from '@ngrx/signals';
import { ServerTimeService, isNotFound } from '@wv/core/data-access';
import { withLoad } from '@wv/domains/shared/data-access';
import { removeEmptyValuesKeepZeros } from '@wv/social-trading/core/gateway';
import { injectWhileSameClient, whenClientLeaves } from '@wv/tokens/auth';
import { type Observable, catchError, defer, map, of, switchMap, throwError } from 'rxjs';
import type { CompetitionEntry, CompetitionPrizePool, GatewayCompetition, SocialCompetition } from './competition';
import type { ProfileRank } from './rankings';
import { SocialCompetitionMapper } from './social-competition-mapper';
import { SocialCompetitionService } from './social-competition.service';
import { borderOf } from './rules';
import { forgetSearch, markSearch } from './search';

const decorate = (competition: GatewayCompetition) => SocialCompetitionMapper.getSocialCompetition(competition);

/**
 * Competitions as the gateway lists them. Between two readings, the live socket tells how the client stands and what can be won;
 * when one begins or ends, it is read anew.
 */
export const CompetitionsStore = signalStore(
  { providedIn: 'root' },
  withLoad({ competitions: [] as readonly SocialCompetition[], unreadable: 0 }, () => {
    const clock = inject(ServerTimeService);
    return inject(SocialCompetitionService)
      .getList()
      .pipe(
        map(({ data: { readable, unreadable } }) => ({
          competitions: markSearch(readable.map(decorate), clock.getDate().getTime()),
          unreadable,
        })),
      );
  }),
  withComputed(({ competitions }) => ({
    byId: computed((): Readonly<Record<string, SocialCompetition | undefined>> =>
      Object.fromEntries(competitions().map((competition) => [competition.id, competition])),
    ),
  })),
  withMethods((store) => {
    const change = (id: string, changed: (competition: SocialCompetition) => SocialCompetition) =>
      patchState(store, ({ competitions }) => ({
        competitions: competitions.map((each) => (each.id === id ? changed(each) : each)),
      }));
    return {
      /** Updates one competition. Does nothing until the list is loaded: one alone would look like the whole list. */
      put: (competition: SocialCompetition): void => change(competition.id, () => competition),
      /** Changes how the client stands in one, as far as it is told. */
      setEntry: (id: string, told: Partial<CompetitionEntry>): void =>
        change(id, (each) => ({ ...each, _additional: { ...each._additional, ...removeEmptyValuesKeepZeros(told) } })),
      setPrizes: (id: string, prizePool: CompetitionPrizePool): void =>
        change(id, (each) => ({ ...each, prizePool, _additional: { ...each._additional, prizePool: prizePool.total.amount } })),
    };
  }),
  withMethods((store, api = inject(SocialCompetitionService), whileSameClient = injectWhileSameClient()) => ({
    setRank({ competitionId: id, rank, equity: currentEquity, maxEquity, hasTradingActivity }: ProfileRank): void {
      const competition = store.byId()[id];
      // A late message must not change a final result.
      if (!competition || competition.status === 'ended') return;
      // The lowest equity allowed follows the highest one reached.
      const borderEquity = borderOf(competition, maxEquity);
      store.setEntry(id, { rank, currentEquity, maxEquity, borderEquity, hasTradingActivity });
    },
    /** Reads one competition, or null if there is none with this id. Before the list has been loaded, this reads all of it, if it can. */
    readOne(id: string): Observable<SocialCompetition | null> {
      const listed = (stream: typeof store.loadStream) =>
        stream().pipe(map(({ competitions }) => competitions.find((each) => each.id === id)));
      const read = api.getById(id).pipe(
        whileSameClient(),
        map(({ data }) => decorate(data)),
        switchMap((competition) => {
          // A client who no longer waits may be in a duel by now, and only the list contains it.
          const isFound = store.byId()[id]?._additional?.queue && !competition._additional?.queue;
          if (isFound) return listed(store.reloadStream).pipe(map((found) => found ?? competition));
          store.put(competition);
          return of(competition);
        }),
        catchError((error) => (isNotFound(error) ? of(null) : throwError(() => error))),
      );
      return defer(() => {
        if (store.isLoaded()) return read;
        return listed(store.loadStream).pipe(
          catchError(() => of(undefined)), // logged where it arose
          switchMap((found) => (found ? of(found) : read)),
        );
      });
    },
  })),
  withHooks({ onInit: () => whenClientLeaves(forgetSearch) }),
);
export type CompetitionsStore = InstanceType<typeof CompetitionsStore>;
