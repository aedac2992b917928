import { formatMoney } from '@wv/domains/shared/ui';
import { injectTellEnd } from '@wv/domains/shared/ui-features/notification';
import { type Outcome, textOfOutcome } from './outcome';

/** Tells how a payment ended when the client is no longer on its page, maybe on that of another account. */
export function injectPaymentNotice() {
  const tellEnd = injectTellEnd<string>({});
  return (outcome: Outcome | { end: 'unsent' }, account: string, money?: { amount: number; currency: string } | null): void => {
    const payment = 'payment' in outcome ? outcome.payment : undefined;
    const sum = payment ?? money;
    const about = sum?.amount ? `${account}, ${formatMoney(Math.abs(sum.amount), sum.currency)}` : account;
    tellEnd(payment?.status === 'rejected' ? 'refused' : outcome.end, {}, textOfOutcome(outcome), about);
  };
}
