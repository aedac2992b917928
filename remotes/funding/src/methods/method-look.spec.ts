import type { PaymentProduct } from '../data/payment-records';
import { iconOf, nameOf } from './method-look';

it.each([
  [{ method: 'card', code: 'visa', name: 'Debit card', icon: 'star' }, 'Debit card', 'star'],
  [{ method: 'wallet', code: 'north_pay' }, '(funding.kind_wallet) · North pay', 'wallet'],
  [{ method: 'local-depositor', code: '' }, 'Local depositor', 'credit-card'],
])('gives %o a name and an icon', (product, name, icon) => {
  const known = product as PaymentProduct;
  expect([nameOf(known, (key) => `(${key})`), iconOf(known)]).toEqual([name, icon]);
});
