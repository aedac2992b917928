import { Service, inject, linkedSignal } from '@angular/core';
import { Commands, ServerTimeService } from '@wv/core/data-access';
import { readDate } from '@wv/core/util';
import { injectAuthService, injectWatchClient } from '@wv/tokens/auth';
import { lastValueFrom } from 'rxjs';
import { LoyaltyStore } from '../programme/loyalty.store';
import { type BenefitRequest, MailingApiService } from './mailing-api.service';

/** Asks the broker's staff for benefits that no machine can grant, each once. */
@Service()
export class BenefitRequests {
  private readonly mailing = inject(MailingApiService);
  private readonly commands = inject(Commands);
  private readonly information = inject(LoyaltyStore);
  private readonly clock = inject(ServerTimeService);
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

  /** Whether the gateway knows of one, from whatever day. Reactive. */
  isRecorded({ rewardName }: BenefitRequest): boolean {
    // It may name the moment from which the client can ask again.
    const isBlocked = (until?: string) => !until || +this.clock.getDate() < +readDate(until);
    return this.information.benefitRequests().some((each) => each.rewardName === rewardName && isBlocked(each.blockedUntil));
  }

  /** Resolves once the request has arrived, and fails as it does. */
  send(request: BenefitRequest): Promise<void> {
    const isStillHere = this.watchClient();
    const mail = this.mailing.sendMail({ amount: 0, ...request });
    return this.commands.run(request.rewardName, '', async () => {
      try {
        await lastValueFrom(mail);
        if (isStillHere()) this.sent.update((names) => [...names, request.rewardName]);
      } finally {
        if (isStillHere()) this.information.fetchData(); // it may know of one whose answer got lost
      }
    });
  }
}
