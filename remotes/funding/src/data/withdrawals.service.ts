import { Service, inject } from '@angular/core';
import { Commands, injectCarryOut } from '@wv/core/data-access';
import { injectWatchClient } from '@wv/tokens/auth';
import { PaymentProgress } from './payment-progress.service';
import { type Payment, PaymentStatus } from './payment-records';
import { PaymentsApiService } from './payments-api.service';

/** Takes withdrawals back that have not been sent yet. */
@Service()
export class Withdrawals {
  private readonly api = inject(PaymentsApiService);
  private readonly progress = inject(PaymentProgress);
  private readonly commands = inject(Commands);
  private readonly carryOut = injectCarryOut();
  private readonly watchClient = injectWatchClient();

  /** Reactive. */
  isCancelling({ id }: Payment): boolean {
    return this.commands.isRunning(targetOf(id));
  }

  /** Whether the money is back; nothing once another client may sit here. */
  cancel(account: number, { id }: Payment): Promise<boolean | undefined> {
    return this.commands.run(targetOf(id), 'cancel', async () => {
      const isStillHere = this.watchClient();
      const { end } = await this.carryOut(this.api.cancelWithdrawal(account, id), () => Promise.resolve());
      // A refusal may mean that it is cancelled already: browsers repeat a request by themselves when its line breaks.
      const payments = end === 'done' || end === 'left' ? [] : await this.progress.search(account, () => true);
      if (!isStillHere()) return undefined;
      this.progress.refreshBalances();
      return end === 'done' || !!payments?.some((payment) => payment.id === id && payment.status === PaymentStatus.Cancelled);
    });
  }
}

const targetOf = (id: string) => `withdrawal ${id}`;
