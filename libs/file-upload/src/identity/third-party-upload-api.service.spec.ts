import { HttpTestingController } from '@angular/common/http/testing';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TranslocoService } from '@jsverse/transloco';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { UserStore } from '@wv/domains/shared/user';
import { provideTestGateway } from '@wv/testing';
import { ThirdPartyUploadApiService } from './third-party-upload-api.service';

const common = { initSucceeded: true, initErrors: null, kycSaveSucceeded: true, kycSaveErrors: null };
const pageAnswer = { ...common, transactionReference: 't', redirectUrl: 'https://check.example/1' };
const codeAnswer = { ...common, userReference: 'u', shortCode: '482913', closeView: false };

function setUp(flowId?: string) {
  const validationState = signal(flowId ? { flowId } : null);
  const notifications = { warning: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      provideTestGateway(),
      ThirdPartyUploadApiService,
      { provide: NotificationController, useValue: notifications },
      { provide: TranslocoService, useValue: { getActiveLang: () => 'ar' } },
      { provide: UserStore, useValue: { validationState, profileId: signal(7) } },
    ],
  });
  const api = TestBed.inject(ThirdPartyUploadApiService);
  const results: unknown[] = [];
  const start = () =>
    api.startVerification().subscribe({ next: (check) => results.push(check), error: () => results.push('failed') });
  const requests = () =>
    TestBed.inject(HttpTestingController).match(({ url }) => url.startsWith('/pubapi/users/v1/user/validation/'));
  return { api, start, requests, results, validationState, notifications };
}

it.each([
  ['JumioWithPOR', 'jumio'],
  ['ShuftiProWithPORCollection', 'shuftiPro'],
  ['SumSubWithPOR', 'sumSub'],
  ['StandardOnly', 'sumSub'],
  [undefined, 'sumSub'],
])('the flow %s is checked by %s', (flow, provider) => {
  const { api, requests, start } = setUp(flow);
  start();
  api.submitVerification().subscribe();
  expect(requests().map(({ request }) => [request.url.split('/validation/')[1], request.body])).toEqual([
    [`${provider}/start`, { profileId: '7', locale: 'ar' }],
    [`${provider}/submitted`, { profileId: '7', locale: 'ar' }],
  ]);
});

it('asks again until a check has begun well, and then goes on with it', () => {
  const { api, start, requests, results, validationState, notifications } = setUp('JumioOnly');
  start();
  expect(api.isLoading()).toBe(true);
  requests()[0].flush({});
  expect(notifications.warning.mock.calls).toEqual([[{ text: 'doc_validation_errorOnStarting' }]]);
  start();
  requests()[0].flush({ data: { ...pageAnswer, initSucceeded: false } });
  start();
  requests()[0].flush({ data: codeAnswer });
  validationState.set({ flowId: 'ShuftiProOnly' });
  start();
  expect(requests()).toEqual([]);

  const begun = { shordCode: '482913', initSucceeded: true, kycSaveSucceeded: true };
  expect(results).toEqual([
    'failed',
    { iframeUrl: 'https://check.example/1', initSucceeded: false, kycSaveSucceeded: true },
    begun,
    begun,
  ]);
});
