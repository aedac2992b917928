import { Service, inject } from '@angular/core';
import { Commands, carryOut, forgetReference, isRefusal, referenceOf } from '@wv/core/data-access';
import { inTurn, retryUntilAnswered, tabVisible } from '@wv/core/util';
import { UserStore } from '@wv/domains/shared/user';
import type { FormAnswers } from '@wv/dynamic-forms';
import { injectAuthService, injectWhileSameClient } from '@wv/tokens/auth';
import {
  EMPTY,
  type Observable,
  catchError,
  defer,
  expand,
  first,
  lastValueFrom,
  map,
  merge,
  switchMap,
  takeWhile,
  tap,
  timer,
} from 'rxjs';
import { injectReport } from './funding-analytics';
import { FLOWS } from './payment-kinds';
import { type Payment, PaymentStatus, type PaymentSummary } from './payment-records';
import { type PaymentTarget, PaymentsApiService } from './payments-api.service';

/**
 * After "unknown", the payment is not in the account's history so far, where its reference would be. After "outdated", nothing
 * was sent: the account has changed since the client agreed. After "left", another client may sit here: what became of the
 * payment is none of their business.
 */
export type PaymentEnd =
  | { end: 'done'; payment: Payment }
  | { end: 'refused'; error: unknown }
  | { end: 'outdated'; summary: PaymentSummary }
  | { end: 'unsent' }
  | { end: 'unknown'; reference: string }
  | { end: 'left' };

/** In ms: the first look at what becomes of a payment; each further one waits twice as long, up to the longest pause. */
const FIRST_LOOK = 2_000;
const LONGEST_PAUSE = 60_000;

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
  private readonly report = injectReport();
  private readonly underWay = new Map<number, Promise<PaymentEnd>>();

  /** Reactive. */
  isRunning(account: number): boolean {
    return this.commands.isRunning(targetOf(account));
  }

  /** @param agreed What the client has seen. Another tab or device may have moved money since. */
  pay(target: PaymentTarget, answers: FormAnswers, agreed: PaymentSummary): Promise<PaymentEnd> {
    const { account } = target;
    const ended = this.commands.run(targetOf(account), JSON.stringify([target, answers]), () =>
      inTurn(targetOf(account), async () => {
        const isStillHere = this.watchClient();
        const end = (await this.checkAgain(target, answers, agreed)) ?? (await this.send(target, answers, agreed, isStillHere));
        return isStillHere() ? end : { end: 'left' as const };
      }),
    );
    const forget = () => this.underWay.delete(account);
    this.underWay.set(account, ended);
    ended.then(forget, forget);
    return ended;
  }

  /** The client may pay on a provider's page, and leave this one before it has told them so. */
  noteProvider(account: number, reference: string): void {
    localStorage.setItem(notes.opened(account), reference);
  }

  /** What became of a payment whose page the client has left, reloaded or closed before its end. */
  async findEarlier(account: number): Promise<PaymentEnd | undefined> {
    const read = () => [notes.sent, notes.opened].map((keyOf) => localStorage.getItem(keyOf(account)));
    const running = this.underWay.get(account);
    if (running || !read().some(Boolean)) return running;
    return inTurn(targetOf(account), async () => {
      const [sent, opened] = read(); // another tab may have seen the end meanwhile
      const reference = sent ?? opened;
      if (!reference) return undefined;
      const isStillHere = this.watchClient();
      const payment = await this.find(account, reference);
      if (!isStillHere()) return { end: 'left' };
      forgetNotes(account, reference);
      if (payment) return { end: 'done', payment };
      return sent ? { end: 'unknown', reference } : undefined;
    });
  }

  /** The payment, as soon as the account's history knows it, and each time that it is looked up until its end. */
  follow(account: number, reference: string): Observable<Payment> {
    const look = (pause: number) =>
      merge(timer(pause), tabVisible()).pipe(
        first(),
        switchMap(() => this.api.loadHistory(account)),
        map(({ payments }) => payments.find((payment) => payment.reference === reference)),
        catchError(() => [undefined]), // logged where it arises
        map((payment) => ({ payment, pause })),
      );
    return defer(() => look(FIRST_LOOK)).pipe(
      expand(({ payment, pause }) => (isOver(payment) ? EMPTY : look(Math.min(pause * 2, LONGEST_PAUSE)))),
      this.whileSameClient(),
      switchMap(({ payment }) => (payment ? [payment] : [])),
      takeWhile((payment) => !isOver(payment), true),
      tap((payment) => {
        forgetNotes(account, reference);
        if (isOver(payment)) this.finish(payment);
      }),
    );
  }

  /** Whether the money is back; nothing once another client may sit here. */
  cancel(account: number, { id }: Payment): Promise<boolean | undefined> {
    return this.commands.run(`withdrawal ${id}`, 'cancel', async () => {
      const isStillHere = this.watchClient();
      const request = this.api.cancelWithdrawal(account, id).pipe(this.whileSameClient());
      const { end } = await carryOut(request, () => Promise.resolve());
      // A refusal may mean that it is cancelled already: browsers repeat a request by themselves when its line breaks.
      const payments = end === 'done' || !isStillHere() ? [] : await this.readHistory(account);
      if (!isStillHere()) return undefined;
      this.refreshBalances();
      return end === 'done' || payments.some((payment) => payment.id === id && payment.status === PaymentStatus.Cancelled);
    });
  }

  refreshBalances(): void {
    this.user.refreshFinancialData().subscribe({ error: () => undefined }); // logged where it arises
  }

  private async checkAgain(target: PaymentTarget, answers: FormAnswers, agreed: PaymentSummary): Promise<PaymentEnd | undefined> {
    try {
      const summary = await lastValueFrom(this.api.confirm(target, answers).pipe(this.whileSameClient()), {
        defaultValue: agreed,
      });
      return isStillAgreed(summary, agreed) ? undefined : { end: 'outdated', summary };
    } catch (error) {
      return isRefusal(error) ? { end: 'refused', error } : { end: 'unsent' };
    }
  }

  private async send(
    target: PaymentTarget,
    answers: FormAnswers,
    agreed: PaymentSummary,
    isStillHere: () => boolean,
  ): Promise<PaymentEnd> {
    if (!isStillHere()) return { end: 'left' };
    const { account, kind } = target;
    const order = JSON.stringify([target, answers, agreed.money?.balanceAfter]);
    const reference = referenceOf(order);
    localStorage.setItem(notes.sent(account), reference);
    this.report(FLOWS[kind].events.submit);
    let booked: Payment | undefined;
    const result = await carryOut(this.api.submit(target, answers, reference).pipe(this.whileSameClient()), async () => {
      if (isStillHere()) booked = await this.find(account, reference);
    });
    if (!isStillHere()) return { end: 'left' };
    forgetNotes(account, reference);
    if (result.end === 'done') booked = result.answer;
    if (booked || result.end === 'refused') forgetReference(order);
    if (result.end === 'refused') return result;
    if (booked) this.finish(booked);
    else this.refreshBalances();
    return booked ? { end: 'done', payment: booked } : { end: 'unknown', reference };
  }

  private finish({ kind, status }: Payment): void {
    this.refreshBalances();
    if (status === PaymentStatus.Completed) this.report(FLOWS[kind].events.completed);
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

/** Exchange rates never rest: the client is only asked again when clearly less would arrive. */
const LEAST_SHARE = 0.995;

function isStillAgreed({ money: now }: PaymentSummary, { money: agreed }: PaymentSummary): boolean {
  const arriving = (now?.arrives?.amount ?? 0) / (agreed?.arrives?.amount ?? 1);
  return now?.balanceAfter === agreed?.balanceAfter && now?.fee === agreed?.fee && (!agreed?.arrives || arriving >= LEAST_SHARE);
}

const isOver = (payment: Payment | undefined): boolean => !!payment && payment.status !== PaymentStatus.Pending;
const targetOf = (account: number) => `payment ${account}`;

/** Where the browser keeps the reference of a payment that was sent, or that the client may make on a provider's page. */
const notes = {
  sent: (account: number) => `fun_sent_${account}`,
  opened: (account: number) => `fun_opened_${account}`,
};

function forgetNotes(account: number, reference: string): void {
  for (const keyOf of Object.values(notes)) {
    if (localStorage.getItem(keyOf(account)) === reference) localStorage.removeItem(keyOf(account));
  }
}
