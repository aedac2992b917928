import { Service, inject, linkedSignal } from '@angular/core';
import { Commands } from '@wv/core/data-access';
import { injectAuthService, injectWatchClient } from '@wv/tokens/auth';
import { lastValueFrom } from 'rxjs';
import { type BenefitRequest, MailingApiService } from './mailing-api.service';

/** Asks the broker's staff for benefits that no machine can grant, each once. */
@Service()
export class BenefitRequests {
  private readonly mailing = inject(MailingApiService);
  private readonly commands = inject(Commands);
  private readonly watchClient = injectWatchClient();
  /** Since the client has logged in. */
  private readonly sent = linkedSignal<string | null, readonly string[]>({
    source: injectAuthService().clientId,
    computation: () => [],
  });

  /** Reactive. */
  isRunning({ rewardName }: BenefitRequest): boolean {
    return this.commands.isRunning(rewardName);
  }

  /** Reactive. */
  isSent({ rewardName }: BenefitRequest): boolean {
    return this.sent().includes(rewardName);
  }

  /** Resolves once the request has arrived, and fails as it does. */
  send(request: BenefitRequest): Promise<void> {
    const isStillHere = this.watchClient();
    const mail = this.mailing.sendMail({ amount: 0, ...request });
    return this.commands.run(request.rewardName, '', async () => {
      await lastValueFrom(mail);
      if (isStillHere()) this.sent.update((names) => [...names, request.rewardName]);
    });
  }
}
