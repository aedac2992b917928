import { DestroyRef, inject } from '@angular/core';
import { DialogService } from '@wv/design-system/dialog';
import type { CompetitionRankingRow, SocialCompetition } from '@wv/social-trading/core/competitions';

/** Makes a function that shows what others see of a participant. */
export function injectShowParticipant() {
  const [dialogs, lifetime] = [inject(DialogService), inject(DestroyRef)];
  return async (competition: SocialCompetition, { userId }: CompetitionRankingRow): Promise<void> => {
    const { ParticipantDialog } = await import('./participant.dialog');
    await dialogs.openDialog(ParticipantDialog, { competition, userId }, { lifetime });
  };
}
