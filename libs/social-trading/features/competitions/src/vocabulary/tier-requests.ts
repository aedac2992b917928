import { Service, inject } from '@angular/core';
import { Dispatcher } from '@ngrx/signals/events';
import { Commands, SchemaValidatorService, injectCarryOut } from '@wv/core/data-access';
import { CompetitionTierSchema, CompetitionTiersService, LeaderboardService, answer } from '@wv/social-trading/core/competitions';
import { ApiConfigFlat } from '@wv/social-trading/core/gateway';
import { StModalService, injectExplain } from '@wv/social-trading/core/shell';
import { injectWhileSameClient } from '@wv/tokens/auth';
import { type Observable, lastValueFrom } from 'rxjs';
import * as z from 'zod/mini';
import { competitionEvents as events } from './competitions.events';
import { requirementDialogs } from '../requirements/requirement-dialogs';

const TiersSchema = answer(z.array(CompetitionTierSchema));

/** The tiers of tiered competitions, which clients join with an account that they have. */
@Service()
export class TierRequests {
  private readonly tiers = inject(CompetitionTiersService);
  private readonly leaderboards = inject(LeaderboardService);
  private readonly paths = inject(ApiConfigFlat);
  private readonly validator = inject(SchemaValidatorService);
  private readonly commands = inject(Commands);
  private readonly dispatcher = inject(Dispatcher);
  private readonly carryOut = injectCarryOut();
  private readonly explain = injectExplain();
  private readonly whileSameClient = injectWhileSameClient();

  constructor() {
    inject(StModalService).add(requirementDialogs);
  }

  async load(isLeaderboard: boolean): Promise<void> {
    try {
      const found = await this.read(this.tiers.get());
      if (!found) return;
      const { data: tiers } = this.validator.validate(TiersSchema, found, {
        endpoint: this.paths.competitionsGetCompetitionTiers,
      });
      this.dispatcher.dispatch(events.initListSuccess({ tiers, isLeaderboard }));
    } catch (error) {
      this.dispatcher.dispatch(events.initListFailure({ error })); // logged where it arose
    }
  }

  async loadLeaderboard(competitionId: string): Promise<void> {
    try {
      const found = await this.read(this.leaderboards.getOne(competitionId));
      if (found) this.dispatcher.dispatch(events.initSingleSuccess({ leaderboard: found.data }));
    } catch (error) {
      this.dispatcher.dispatch(events.initSingleFailure({ error })); // logged where it arose
    }
  }

  /** @param login Of the account that takes part. */
  async join(tierId: string, { competitionId, login }: { competitionId: string; login?: number }): Promise<void> {
    const hasJoined = await this.command(`join ${login}`, tierId, competitionId, this.paths.competitionsJoinCompetitionTier, {
      login,
    });
    if (hasJoined) this.dispatcher.dispatch(events.joinSuccess({ competitionId }));
  }

  /** The client's performance in a tier begins anew. */
  async reset(tierId: string): Promise<void> {
    const isReset = await this.command('reset', tierId, tierId, this.paths.competitionsResetPerformance, {});
    if (isReset) this.dispatcher.dispatch(events.eventsSuccess());
  }

  private async command(name: string, tierId: string, competitionId: string, path: string, body: object): Promise<boolean> {
    const ended = await this.commands.run(`tier ${tierId}`, name, () =>
      this.carryOut(this.tiers.create(body, tierId, path), () => this.load(false)),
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

  private read<Answer>(request: Observable<Answer>): Promise<Answer | null> {
    return lastValueFrom(request.pipe(this.whileSameClient()), { defaultValue: null });
  }
}
