import { Service, inject } from '@angular/core';
import { Dispatcher } from '@ngrx/signals/events';
import { Commands, injectCarryOut } from '@wv/core/data-access';
import { CompetitionTierSchema, LeaderboardSchema } from '@wv/social-trading/core/competitions';
import { type SocialPath, injectSocialGateway } from '@wv/social-trading/core/gateway';
import { StModalService, injectExplain } from '@wv/social-trading/core/shell';
import { injectWhileSameClient } from '@wv/tokens/auth';
import { lastValueFrom } from 'rxjs';
import * as z from 'zod/mini';
import { competitionEvents as events } from './competitions.events';
import { requirementDialogs } from '../requirements/requirement-dialogs';

/** The tiers of tiered competitions, which clients join with an account that they have. */
@Service()
export class TierRequests {
  private readonly gateway = injectSocialGateway();
  private readonly commands = inject(Commands);
  private readonly dispatcher = inject(Dispatcher);
  private readonly carryOut = injectCarryOut();
  private readonly explain = injectExplain();
  private readonly whileSameClient = injectWhileSameClient();

  constructor() {
    inject(StModalService).add(requirementDialogs);
  }

  readonly readLeaderboard = (id: string) =>
    this.gateway.get('competitionsGetSingleLeaderboard', LeaderboardSchema, { params: { id } });

  async load(isLeaderboard: boolean): Promise<void> {
    const tiers$ = this.gateway.get('competitionsGetCompetitionTiers', z.array(CompetitionTierSchema));
    try {
      const tiers = await lastValueFrom(tiers$.pipe(this.whileSameClient()), { defaultValue: null });
      if (tiers) this.dispatcher.dispatch(events.initListSuccess({ tiers, isLeaderboard }));
    } catch (error) {
      this.dispatcher.dispatch(events.initListFailure({ error })); // logged where it arose
    }
  }

  /** @param login Of the account that takes part. */
  async join(tierId: string, { competitionId, login }: { competitionId: string; login?: number }): Promise<void> {
    const hasJoined = await this.command(`join ${login}`, tierId, competitionId, 'competitionsJoinCompetitionTier', {
      login,
    });
    if (hasJoined) this.dispatcher.dispatch(events.joinSuccess({ competitionId }));
  }

  /** The client's performance in a tier begins anew. */
  async reset(tierId: string): Promise<void> {
    const isReset = await this.command('reset', tierId, tierId, 'competitionsResetPerformance', {});
    if (isReset) this.dispatcher.dispatch(events.eventsSuccess());
  }

  private async command(name: string, tierId: string, competitionId: string, path: SocialPath, body: object): Promise<boolean> {
    const ended = await this.commands.run(`tier ${tierId}`, name, () =>
      this.carryOut(this.gateway.post(path, z.unknown(), { params: { id: tierId }, body }), () => this.load(false)),
    );
    if (ended.end === 'left') return false;
    if (ended.end === 'done') {
      await this.load(false);
      return true;
    }
    this.dispatcher.dispatch(events.joinFailure({ competitionId, error: ended.error }));
    await this.explain(ended.error);
    return false;
  }
}
