import { Service, inject } from '@angular/core';
import { type EventInstance, Dispatcher } from '@ngrx/signals/events';
import { type Participant, SocialCompetitionService } from '@wv/social-trading/core/competitions';
import { injectWhileSameClient } from '@wv/tokens/auth';
import { lastValueFrom } from 'rxjs';
import { participantEvents as events } from '../competitions.events';
import { Entries } from '../join/entries';

/** What each question is about: one record answers them all. */
const PARTS = [
  [events.rankingChart, ({ rank, curve = [] }: Participant) => ({ rank, curve })],
  [events.equityChart, ({ equity, curve = [] }: Participant) => ({ equity, curve })],
  [events.allocation, ({ allocation }: Participant) => ({ allocation })],
  [events.positions, ({ positions }: Participant) => ({ positions })],
  [events.closedPositions, ({ closedPositions = null }: Participant) => ({ closedPositions })],
] as const;

/** Handles requests about one participant of a competition. */
@Service()
export class ParticipantRequests {
  private readonly api = inject(SocialCompetitionService);
  private readonly entries = inject(Entries);
  private readonly dispatcher = inject(Dispatcher);
  private readonly whileSameClient = injectWhileSameClient();

  async answer({ type, payload }: EventInstance<string, { competitionId: string; profileId: string }>): Promise<void> {
    const { competitionId, profileId } = payload;
    const [{ success, failure }, pick] = PARTS.find(([{ begin }]) => begin.type === type) ?? [events.reveal];
    try {
      const request = this.api.getParticipant(competitionId, profileId).pipe(this.whileSameClient());
      const answer = await lastValueFrom(request, { defaultValue: null });
      if (!answer) return;
      // That one says itself how it ended.
      if (!pick) await this.entries.reveal(competitionId, answer.data);
      else this.dispatcher.dispatch(success({ ...payload, ...pick(answer.data) }));
    } catch (error) {
      this.dispatcher.dispatch(failure({ error })); // logged where it arose
    }
  }
}
