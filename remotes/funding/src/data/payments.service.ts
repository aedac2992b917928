import { Service, inject } from '@angular/core';
import { Commands, carryOut, getVzReferenceId } from '@wv/core/data-access';
import { retryUntilAnswered } from '@wv/core/util';
import { UserStore } from '@wv/domains/shared/user';
import type { FormAnswers } from '@wv/dynamic-forms';
import { injectAuthService, injectWhileSameClient } from '@wv/tokens/auth';
import { lastValueFrom } from 'rxjs';
import type { Payment } from './payment-records';
import { type PaymentTarget, PaymentsApiService } from './payments-api.service';

/**
 * After "unknown", the payment is not in the account's history so far. After "left", another client may sit here: what became
 * of the payment is none of their business.
 */
export type PaymentEnd =
  { end: 'done'; payment: Payment } | { end: 'refused'; error: unknown } | { end: 'unknown' } | { end: 'left' };

/**
 * Sends payments, one at a time for each account, and follows them to their end, whatever becomes of the page. None is ever
 * sent again by itself: where the answer is lost, the account's history tells what was booked.
 */
@Service()
export class PaymentsService {
  private readonly api = inject(PaymentsApiService);
  private readonly user = inject(UserStore);
  private readonly commands = inject(Commands);
  private readonly auth = injectAuthService();
  private readonly whileSameClient = injectWhileSameClient();

  /** Reactive. */
  isRunning(account: number): boolean {
    return this.commands.isRunning(targetOf(account));
  }

  pay(target: PaymentTarget, answers: FormAnswers): Promise<PaymentEnd> {
    return this.commands.run(targetOf(target.account), JSON.stringify([target, answers]), async () => {
      const isStillHere = this.watchClient();
      const reference = getVzReferenceId();
      let booked: Payment | undefined;
      const request = this.api.submit(target, answers, reference).pipe(this.whileSameClient());
      const result = await carryOut(request, async () => {
        if (isStillHere()) booked = await this.find(target.account, reference);
      });
      if (!isStillHere()) return { end: 'left' };
      if (result.end === 'refused') return result;
      if (result.end === 'done') booked = result.answer;
      this.user.refreshFinancialData().subscribe({ error: () => undefined }); // logged where it arises
      return booked ? { end: 'done', payment: booked } : { end: 'unknown' };
    });
  }

  /** Whether the money is back; nothing once another client may sit here. */
  cancel(account: number, { id }: Payment): Promise<boolean | undefined> {
    return this.commands.run(`withdrawal ${id}`, 'cancel', async () => {
      const isStillHere = this.watchClient();
      const request = this.api.cancelWithdrawal(account, id).pipe(this.whileSameClient());
      let isCancelled = false;
      const { end } = await carryOut(request, async () => {
        if (!isStillHere()) return;
        const payments = await this.readHistory(account);
        isCancelled = payments.some((payment) => payment.id === id && payment.status === 'cancelled');
      });
      if (!isStillHere()) return undefined;
      this.user.refreshFinancialData().subscribe({ error: () => undefined });
      return end === 'done' || isCancelled;
    });
  }

  private watchClient(): () => boolean {
    const client = this.auth.clientId();
    return () => this.auth.clientId() === client;
  }

  private async find(account: number, reference: string): Promise<Payment | undefined> {
    return (await this.readHistory(account)).find((payment) => payment.reference === reference);
  }

  /** However long the gateway is away. */
  private async readHistory(account: number): Promise<readonly Payment[]> {
    const history = this.api.loadHistory(account).pipe(retryUntilAnswered(), this.whileSameClient());
    return (await lastValueFrom(history, { defaultValue: { payments: [] } })).payments;
  }
}

const targetOf = (account: number) => `payment ${account}`;
