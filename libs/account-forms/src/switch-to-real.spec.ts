import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { DialogService } from '@wv/design-system/dialog';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { UserStore } from '@wv/domains/shared/user';
import { SwitchToReal } from './switch-to-real';

it.each([
  { accounts: 'an account with real money', has: true, page: 'member/my-accounts', inputs: { accountType: 'Real' } },
  { accounts: 'practice accounts alone', has: false, page: 'profile/register/real-account', inputs: undefined },
])('leads a client with $accounts to $page', async ({ has, page, inputs }) => {
  const open = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: DialogService, useValue: { openDialog: async () => ({ role: 'confirm' }) } },
      { provide: SidebarService, useValue: { open } },
      { provide: UserStore, useValue: { hasRealAccounts: signal(has) } },
    ],
  });
  await TestBed.inject(SwitchToReal).openSwitchToRealAccountModal();
  expect(open).toHaveBeenCalledWith(page, expect.objectContaining({ type: 'card' }));
  expect(open.mock.lastCall?.[1].componentInputs).toEqual(inputs);
});
