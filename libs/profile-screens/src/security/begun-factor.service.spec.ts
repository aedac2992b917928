import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { MfaApiService, MfaMethodTypes } from '@members-area/data-access-account-management';
import { BEGUN_FACTOR } from '@wv/domains/shared/config';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { provideTestGateway } from '@wv/testing';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { Subject } from 'rxjs';
import { AuthVerifyPage } from './auth-verify.page';
import { BegunFactorService } from './begun-factor.service';

/** The page is loaded, by a client who may have been here before. */
function load(client: string) {
  TestBed.resetTestingModule();
  const panel = { close$: new Subject<void>(), modalOpened: signal(false), open: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      provideTestGateway(),
      provideAuthServiceMock({ clientId: signal(client) }),
      { provide: SidebarService, useValue: panel },
    ],
  });
  return { begun: TestBed.inject(BegunFactorService), api: TestBed.inject(MfaApiService), panel };
}

afterEach(() => vi.useRealTimers());

it.each([
  { after: 'a look into another app', minutes: 9, goesOn: true },
  { after: 'ten minutes', minutes: 11, goesOn: false },
  { after: 'closing the panel', isClosed: true, goesOn: false },
  { after: 'somebody else has logged in', next: 'bob', goesOn: false },
])('goes on with the method that was begun after $after: $goesOn', async ({ minutes = 1, isClosed, next = 'ann', goesOn }) => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const before = load('ann');
  before.api.setSelectedMfaMethod(MfaMethodTypes.APPLICATION);
  await before.begun.note();
  if (isClosed) before.panel.close$.next();
  vi.setSystemTime(Date.now() + minutes * 60_000);

  const { begun, api, panel } = load(next);
  await begun.goOn();
  expect(panel.open.mock.calls.map(([page]) => page)).toEqual(goesOn ? [AuthVerifyPage] : []);
  expect(api.selectedMfaMethod() === MfaMethodTypes.APPLICATION).toBe(goesOn);
  expect(!!sessionStorage.getItem(BEGUN_FACTOR)).toBe(goesOn);
  sessionStorage.clear();
});
