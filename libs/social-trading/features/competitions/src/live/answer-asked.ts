import { Injector, type Signal, inject } from '@angular/core';
import { Events } from '@ngrx/signals/events';
import { Logger } from '@wv/core/data-access';
import type { SocialCompetition } from '@wv/social-trading/core/competitions';
import { type Observable, ignoreElements, merge, mergeMap } from 'rxjs';
import {
  accountTransferEvents as transfer,
  competitionBalanceEvents as balance,
  competitionEvents as competition,
  participantEvents as participant,
} from '../competitions.events';

/** Handles requests that are rare; the code for them comes with the first one. */
export function answerAsked(competitions: Signal<Readonly<Record<string, SocialCompetition>>>): Observable<never> {
  const [events, injector, logger] = [inject(Events), inject(Injector), inject(Logger)];
  const answer = <Asked>(asked$: Observable<Asked>, by: (asked: Asked) => Promise<unknown>) =>
    asked$.pipe(
      mergeMap((asked) => by(asked).catch((error) => logger.error('[SOCIAL TRADING][Competitions] answering', error))),
      ignoreElements(),
    );
  const loadTiers = async () => injector.get((await import('../join/tier-requests')).TierRequests);
  const loadEntries = async () => injector.get((await import('../join/entries')).Entries);
  const loadTransfers = async () => injector.get((await import('../fund/account-transfers')).AccountTransfers);
  const { rankingChart, allocation, positions, equityChart, closedPositions, reveal } = participant;

  return merge(
    answer(events.on(competition.join), async ({ payload }) => {
      const shown = competitions()[payload.competitionId];
      if (payload.tierId) await (await loadTiers()).join(payload.tierId, payload);
      else if (shown) await (await loadEntries()).join(shown);
    }),
    answer(events.on(participant.initRebuy), async ({ payload }) => {
      const shown = competitions()[payload.competitionId];
      if (shown) await (await loadEntries()).buyInAgain(shown);
    }),
    answer(events.on(competition.initList), async ({ payload: { tiers } }) => {
      if (tiers) await (await loadTiers()).load(tiers === 'leaderboard');
    }),
    answer(events.on(competition.initSingle), async ({ payload: { competitionId, tierId } }) => {
      if (tierId) await (await loadTiers()).loadLeaderboard(competitionId);
    }),
    answer(events.on(competition.confirm), async ({ payload: { tierId } }) => {
      if (tierId) await (await loadTiers()).reset(tierId);
    }),
    answer(
      events.on(...[rankingChart, allocation, positions, equityChart, closedPositions, reveal].map(({ begin }) => begin)),
      async (asked) => injector.get((await import('../one/participant-requests')).ParticipantRequests).answer(asked),
    ),
    answer(events.on(balance.init), async ({ payload }) => (await loadTransfers()).readBalance(payload.login)),
    answer(events.on(transfer.init), async ({ payload }) => (await loadTransfers()).transfer(payload.login, payload.amount)),
    answer(events.on(transfer.initFundDialog, balance.initInsufficientDialog), async ({ payload }) =>
      injector.get((await import('../fund/fund-opening')).FundOpening).answer(payload || undefined),
    ),
  );
}
