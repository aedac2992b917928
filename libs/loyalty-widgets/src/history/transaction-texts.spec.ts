import { type ShownTransaction, describeTransaction } from './transaction-texts';

it.each<[string, Partial<ShownTransaction>, string]>([
  ['a redemption whose amount is unknown', { type: 'REDEEMED', redemptionType: 'CASH' }, 'type_redeemed'],
  ['a reward, which brings no money', { type: 'REDEEMED', redemptionType: 'MARKETPLACE' }, 'redeemedTo_marketplace'],
  ['a trade of an unknown instrument', { type: 'EARNED_TRADING', tradingAccountId: 1 }, 'earned'],
])('names no amount and no instrument for %s', (_, transaction, key) => {
  expect(describeTransaction(transaction as ShownTransaction)).toEqual({ key: `velto_home_transactionHistory_${key}` });
});
