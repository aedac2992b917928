import { Service, inject } from '@angular/core';
import { WalletStore } from '@members-area/data-access-account-management';
import { ignoreFailure } from '@wv/core/util';
import { DialogService } from '@wv/design-system/dialog';
import { whenCurrent } from '@wv/domains/shared/data-access';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { ClientHereStore, VerificationType } from '@wv/social-trading/core/client';
import {
  type SocialCompetition,
  CompetitionListAdditionalStatus as Status,
  CompetitionsStore,
  SocialCompetitionMapper,
  SocialCompetitionService,
} from '@wv/social-trading/core/competitions';
import { KnownDialogs, injectExplainWhyNot } from '@wv/social-trading/core/shell';
import { injectWhileSameClient } from '@wv/tokens/auth';
import { lastValueFrom } from 'rxjs';
import { requirementDialogs } from '../requirements/requirement-dialogs';
import type { Way } from './way';

/** Leads to the question whether to enter, or to what is still missing. */
@Service()
export class JoinOpening {
  private readonly api = inject(SocialCompetitionService);
  private readonly competitions = inject(CompetitionsStore);
  private readonly dialogs = inject(DialogService);
  private readonly toasts = inject(NotificationController);
  private readonly client = inject(ClientHereStore);
  private readonly explainWhyNot = injectExplainWhyNot();
  private readonly whileSameClient = injectWhileSameClient();
  private readonly wallet = inject(WalletStore);
  private isOpening = false;

  constructor() {
    inject(KnownDialogs).add(requirementDialogs); // for refusals that open one of them
  }

  /** Fee, rules and requirements are read afresh, so that the client decides by what holds now. */
  async open({ id }: Pick<SocialCompetition, 'id'>, way: Way): Promise<void> {
    if (this.isOpening) return;
    this.isOpening = true;
    try {
      // Anyone who has broken the rules is told so, rather than asked to pay.
      if (await this.isAbuser()) return void this.explainWhyNot(true);
      const [answer, { JoinDialog }] = await Promise.all([
        lastValueFrom(this.api.getById(id).pipe(this.whileSameClient()), { defaultValue: null }),
        import('./join.dialog'),
        // The dialog says whether the wallet can pay. If that can't be read, the gateway knows.
        lastValueFrom(this.wallet.reloadStream().pipe(ignoreFailure()), { defaultValue: null }),
      ]);
      if (!answer) return;
      const competition = SocialCompetitionMapper.getSocialCompetition(answer.data);
      // The page may not know yet.
      if (competition._additional?.status === Status.Joined) return this.competitions.put(competition);
      // Clients who buy in again have met them once, and the gateway asks no more.
      const requirements = (way !== 'buyInAgain' && competition.requirements) || [];
      if (requirements.some(({ isPassed }) => isPassed === false)) {
        const dialog = await requirementDialogs.CompetitionRequirementsPopup();
        void this.dialogs.openDialog(dialog, { requirements, title: competition.title }, { id: 'requirements' });
      } else void this.dialogs.openDialog(JoinDialog, { competition, way }, { id: 'join' });
    } catch {
      // Logged where it arose.
      this.toasts.warning({ text: 'competitions_unread' });
    } finally {
      this.isOpening = false;
    }
  }

  /** Whoever presses early isn't known yet, and the broker may have forgiven others since we last asked. */
  private async isAbuser(): Promise<boolean> {
    const isFlagged = () => this.client.verificationType() === VerificationType.userAccountAbuser;
    await whenCurrent(isFlagged() ? this.client.reloadStream() : this.client.loadStream());
    return isFlagged();
  }
}
