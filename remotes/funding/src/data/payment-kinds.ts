import { PATHS } from '@wv/core/config';
import { FormType } from '@wv/dynamic-forms/description';
import { FundingAnalyticsEvent } from './funding-analytics';

const base = '/pubapi/payments/v1';

export const PaymentKind = {
  Deposit: 'deposit',
  Withdrawal: 'withdrawal',
  Transfer: 'transfer',
  /** Somebody nearby who takes the client's cash and pays it in. */
  LocalDepositor: 'localDepositor',
} as const;
export type PaymentKind = (typeof PaymentKind)[keyof typeof PaymentKind];

interface Flow {
  /** Of the form, followed by the method's path unless there is only one. */
  form: string;
  confirm: string;
  submit: string;
  formType: FormType;
  /** The page of the methods, or of the form itself. */
  page: string;
  /** What is reported when the client has filled in the form, has agreed, and when the money is there. */
  events: Partial<Record<'confirm' | 'submit' | 'completed', FundingAnalyticsEvent>>;
}

const method = '/:method/:code';
const flowOf = (path: string, rest: Pick<Flow, 'formType' | 'page' | 'events'>): Flow => ({
  form: `${base}/${path}${method}`,
  confirm: `${base}/${path}${method}/confirm`,
  submit: `${base}/${path}${method}/submit_confirm`,
  ...rest,
});
const single = (path: string, rest: Pick<Flow, 'formType' | 'page' | 'events'>): Flow => ({
  form: `${base}/${path}`,
  confirm: `${base}/${path}/confirm`,
  submit: `${base}/${path}`,
  ...rest,
});

/** Every kind of payment goes the same way: fill in a form, agree to what it comes to, follow what becomes of it. */
export const FLOWS: Record<PaymentKind, Flow> = {
  deposit: flowOf('deposits', {
    formType: FormType.Deposit,
    page: PATHS.deposits,
    events: {
      confirm: FundingAnalyticsEvent.DepositRequestSubmitted,
      submit: FundingAnalyticsEvent.DepositConfirmationSubmitted,
      completed: FundingAnalyticsEvent.DepositRequestCompleted,
    },
  }),
  withdrawal: flowOf('withdrawals', {
    formType: FormType.Withdrawal,
    page: PATHS.withdrawals,
    events: { submit: FundingAnalyticsEvent.WithdrawRequestSubmitted },
  }),
  transfer: single('transfers/internal', {
    formType: FormType.Withdrawal,
    page: PATHS.internalTransfer,
    events: { submit: FundingAnalyticsEvent.InternalTransferSubmitted },
  }),
  localDepositor: single('local-depositors/subscribe-to-ld', {
    formType: FormType.LocalDepositorRegistration,
    page: PATHS.deposits,
    events: {
      confirm: FundingAnalyticsEvent.RequestLDInfoSubmitted,
      submit: FundingAnalyticsEvent.SubscribeToLDSubmitted,
    },
  }),
};

export const PRODUCTS: Partial<Record<PaymentKind, string>> = {
  deposit: `${base}/deposits`,
  withdrawal: `${base}/withdrawals`,
};
export const HISTORY = `${base}/history`;
export const CANCELLATION = `${base}/withdrawals/:id/cancel`;
