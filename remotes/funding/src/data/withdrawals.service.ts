import { Service, inject } from '@angular/core';
import { Commands, carryOut } from '@wv/core/data-access';
import { injectAuthService, injectWhileSameClient } from '@wv/tokens/auth';
import { PaymentProgress } from './payment-progress.service';
import { type Payment, PaymentStatus } from './payment-records';
import { PaymentsApiService } from './payments-api.service';

/** Takes withdrawals back that have not been sent yet. */
@Service()
export class Withdrawals {
  private readonly api = inject(PaymentsApiService);
  private readonly progress = inject(PaymentProgress);
  private readonly commands = inject(Commands);
  private readonly clientId = injectAuthService().clientId;
  private readonly whileSameClient = injectWhileSameClient();

  /** Reactive. */
  isCancelling({ id }: Payment): boolean {
    return this.commands.isRunning(targetOf(id));
  }

  /** Whether the money is back; nothing once another client may sit here. */
  cancel(account: number, { id }: Payment): Promise<boolean | undefined> {
    return this.commands.run(targetOf(id), 'cancel', async () => {
      const client = this.clientId();
      const request = this.api.cancelWithdrawal(account, id).pipe(this.whileSameClient());
      const { end } = await carryOut(request, () => Promise.resolve());
      // A refusal may mean that it is cancelled already: browsers repeat a request by themselves when its line breaks.
      const payments = end === 'done' ? [] : await this.progress.search(account, () => true);
      if (this.clientId() !== client) return undefined;
      this.progress.refreshBalances();
      return end === 'done' || !!payments?.some((payment) => payment.id === id && payment.status === PaymentStatus.Cancelled);
    });
  }
}

const targetOf = (id: string) => `withdrawal ${id}`;
