import { HttpTestingController } from '@angular/common/http/testing';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { BeforeLogOutService } from '@members-area/auth';
import { UserStore } from '@wv/domains/shared/user';
import { provideTestGateway } from '@wv/testing';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { LivechatSessionSharingService } from './livechat-session-sharing.service';

function setUp() {
  const tradingAccountId = signal<number | null>(null);
  const isAuthenticated = signal(true);
  TestBed.configureTestingModule({
    providers: [
      provideTestGateway(),
      { provide: UserStore, useValue: { tradingAccountId } },
      provideAuthServiceMock({ isAuthenticated }),
    ],
  });
  TestBed.inject(LivechatSessionSharingService).startTrackingSession();
  const gateway = TestBed.inject(HttpTestingController);
  const use = (account: number | null) => {
    tradingAccountId.set(account);
    TestBed.tick();
  };
  const answer = async (method: string, status = 200) => {
    gateway.expectOne({ method }).flush({}, { status, statusText: 'Answered' });
    await new Promise((resolve) => setTimeout(resolve));
  };
  return { use, answer, gateway, isAuthenticated };
}

it('opens the session with an account, names another one, and ends it before the log-out', async () => {
  const { use, answer, gateway, isAuthenticated } = setUp();
  use(1);
  await answer('POST');
  use(2);
  await answer('POST');
  const done = TestBed.inject(BeforeLogOutService).run();
  await answer('DELETE');
  await done;
  isAuthenticated.set(false);
  use(null);
  gateway.verify();
});

it('settles what has changed while a request was under way', async () => {
  const { use, answer, gateway } = setUp();
  use(1);
  use(null);
  await answer('POST');
  use(1);
  await answer('DELETE');
  await answer('POST', 500);
  gateway.verify();
  use(2);
  await answer('POST');
  gateway.verify();
});
