import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { DialogService } from '@wv/design-system/dialog';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { type TradingAccount, UserStore } from '@wv/domains/shared/user';
import { provideTestGateway } from '@wv/testing';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { SwitchToReal } from './switch-to-real';

it.each([
  { accounts: 'an account with real money', roles: [null], page: 'member/my-accounts', inputs: { accountType: 'Real' } },
  { accounts: "a competition's account alone", roles: ['COMPETITION'], page: 'profile/register/real-account' },
  { accounts: 'practice accounts alone', roles: [], page: 'profile/register/real-account' },
])('leads a client with $accounts to $page', async ({ roles, page, inputs }) => {
  const open = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideTestGateway(),
      provideAuthServiceMock({ clientId: signal('ann'), isAuthenticated: signal(true) }),
      { provide: DialogService, useValue: { openDialog: async () => ({ role: 'confirm' }) } },
      { provide: SidebarService, useValue: { open } },
    ],
  });
  const realAccounts = roles.map((socialTradingStatus) => ({ tradingAccountId: 1, socialTradingStatus }) as TradingAccount);
  TestBed.inject(UserStore).setUserData({ realAccounts });
  await TestBed.inject(SwitchToReal).openSwitchToRealAccountModal();
  expect(open).toHaveBeenCalledWith(page, expect.objectContaining({ type: 'card' }));
  expect(open.mock.lastCall?.[1].componentInputs).toEqual(inputs);
});
