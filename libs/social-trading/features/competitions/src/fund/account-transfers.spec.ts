import { TestBed } from '@angular/core/testing';
import { WalletStore, WalletTransfers } from '@members-area/data-access-account-management';
import type { Spending } from '@wv/core/data-access';
import { provideTestGateway } from '@wv/testing';
import { firstValueFrom, of } from 'rxjs';
import { AccountTransfers } from './account-transfers';

it.each([
  ['fills a wallet that holds what the client saw', 5, true],
  ['fills no wallet that has changed', 7, false],
  ['knows that another tab has filled the wallet just now', 15.1, 'bought'],
])('%s', async (_, held, expected) => {
  const reloadStream = () => of({ summary: { totalBalance: { amount: held } } });
  const move = vi.fn((..._order: [string, number, number, Pick<Spending, 'isAsShown'>]) => Promise.resolve({ end: 'done' }));
  TestBed.configureTestingModule({
    providers: [
      provideTestGateway(),
      { provide: WalletStore, useValue: { reloadStream } },
      { provide: WalletTransfers, useValue: { move } },
    ],
  });
  await TestBed.inject(AccountTransfers).transfer(501, 10.1, 5);
  expect(await firstValueFrom(move.mock.calls[0][3].isAsShown)).toBe(expected);
});
