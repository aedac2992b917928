import { PATHS } from '@wv/core/config';
import { FormType } from '@wv/dynamic-forms';

const base = '/pubapi/payments/v1';

export const PaymentKind = { Deposit: 'deposit', Withdrawal: 'withdrawal', Transfer: 'transfer' } as const;
export type PaymentKind = (typeof PaymentKind)[keyof typeof PaymentKind];

interface Flow {
  /** Of the form; the path of the method stands behind it, unless there is only one. */
  form: string;
  confirm: string;
  submit: string;
  formType: FormType;
  /** The page of the methods, or of the form itself. */
  page: string;
}

const method = '/:method/:code';
const flowOf = (path: string, formType: FormType, page: string): Flow => ({
  form: `${base}/${path}${method}`,
  confirm: `${base}/${path}${method}/confirm`,
  submit: `${base}/${path}${method}/submit_confirm`,
  formType,
  page,
});

/** Every kind of payment goes the same way: fill in a form, agree to what it comes to, follow what becomes of it. */
export const FLOWS: Record<PaymentKind, Flow> = {
  deposit: flowOf('deposits', FormType.Deposit, PATHS.deposits),
  withdrawal: flowOf('withdrawals', FormType.Withdrawal, PATHS.withdrawals),
  transfer: {
    form: `${base}/transfers/internal`,
    confirm: `${base}/transfers/internal/confirm`,
    submit: `${base}/transfers/internal`,
    formType: FormType.Withdrawal,
    page: PATHS.internalTransfer,
  },
};

export const PRODUCTS: Partial<Record<PaymentKind, string>> = {
  deposit: `${base}/deposits`,
  withdrawal: `${base}/withdrawals`,
};
export const HISTORY = `${base}/history`;
export const CANCELLATION = `${base}/withdrawals/:id/cancel`;
