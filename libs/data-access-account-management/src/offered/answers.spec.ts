import { TestBed } from '@angular/core/testing';
import { provideTestGateway } from '@wv/testing';
import { UserDeviceListSchema } from './answer-schemas';
import { WalletResponseMapper, WalletTransactionsMapper, WalletTransferResponseMapper } from './wallet.mappers';

it('reads the answers that other applications got', () => {
  TestBed.configureTestingModule({ providers: [provideTestGateway()] });
  const balance = { amount: 5, currency: 'EUR' };
  const wallet = { balance, minimum_withdrawal_amount: 10, trading_accounts: [], eligible_for_bonus: false };
  expect(TestBed.inject(WalletResponseMapper).fromResponse(wallet)).toMatchObject({ totalBalance: balance });
  expect(TestBed.inject(WalletTransferResponseMapper).fromResponse({ transaction_id: 3 })).toEqual({ transactionId: 3 });
  const rebate = { details: '', time: '', amount: { value: 1, currency: 'EUR' }, kind: 'DEPOSIT', trading_account: null };
  const answer = { transactions: [{ ...rebate, type: 'AUTO_REBATE' }] };
  expect(TestBed.inject(WalletTransactionsMapper).fromResponse(answer).transactions[0].type).toBe('OTHER');
  expect(() => TestBed.inject(WalletTransactionsMapper).fromResponse({ transactions: [rebate] })).toThrow();
  expect(UserDeviceListSchema.safeParse({ data: { userDevices: [] } }).success).toBe(true);
});
