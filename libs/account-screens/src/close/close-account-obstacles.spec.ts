import { HttpErrorResponse } from '@angular/common/http';
import { findObstacle } from './close-account-obstacles';

it.each([
  ['accountHasBalance', true, 'payment/withdrawal'],
  ['accountHasBalance', false, 'payment/internal-transfer'],
  ['accountHasOpenTrades', false, 'trades/positions'],
  ['accountHasPendingWithdrawal', false, 'payment/transactions-history/withdrawals/pending'],
  ['accountHasBalanceLastAccount', true, undefined],
  ['badUserInput', true, undefined],
])('with %s on an account that is the only one of its kind: %s, leads to %s', (type, isOnly, path) => {
  const error = new HttpErrorResponse({ status: 400, error: { type } });
  expect(findObstacle(error, () => isOnly)?.path).toBe(path);
});
