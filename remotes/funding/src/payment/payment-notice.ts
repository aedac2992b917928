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
    // By it, a later notice settles what nobody knew of the same payment. Others may look alike.
    const reference = payment?.reference ?? ('reference' in outcome ? outcome.reference : undefined);
    const end = payment?.status === 'rejected' ? 'refused' : outcome.end;
    tellEnd(end, reference ? { reference } : undefined, textOfOutcome(outcome), about);
  };
}
