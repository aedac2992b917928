import { HttpTestingController } from '@angular/common/http/testing';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AppStateService } from '@wv/core/data-access';
import { UserStore } from '@wv/domains/shared/user';
import { NetworkService } from '@wv/network';
import { provideTestGateway } from '@wv/testing';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { BehaviorSubject } from 'rxjs';
import { pollUnreadNotifications } from './unread-poll';

const STATUS = '/pubapi/client-communication/notifications/status';

afterEach(() => void vi.useRealTimers());

it('counts every 10 seconds while somebody looks, and never twice at once', async () => {
  vi.useFakeTimers();
  const appInForeground$ = new BehaviorSubject(true);
  TestBed.configureTestingModule({
    providers: [
      provideTestGateway(),
      provideAuthServiceMock({ clientId: signal('ann') }),
      { provide: UserStore, useValue: { profileId: signal(7) } },
      { provide: AppStateService, useValue: { appInForeground$ } },
      { provide: NetworkService, useValue: { isConnected: () => true } },
    ],
  });
  const http = TestBed.inject(HttpTestingController);
  const wait = async (seconds: number) => {
    TestBed.tick();
    await vi.advanceTimersByTimeAsync(seconds * 1000);
    return http.match(STATUS);
  };
  TestBed.runInInjectionContext(pollUnreadNotifications);

  const [slow, ...others] = await wait(25);
  expect(others).toEqual([]);
  const count = { data: { unread: 2, pinned: 0 } };
  slow.flush(count);
  const [next, ...more] = await wait(10);
  next.flush(count);
  expect(more).toEqual([]);
  appInForeground$.next(false);
  expect(await wait(60)).toEqual([]);
  appInForeground$.next(true);
  expect((await wait(0)).length).toBe(1);
});
