import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { API } from '@wv/core/config';
import { ExtendedProfileApiService, ExtendedProfileStore, UserStore } from '@wv/domains/shared/user';
import { provideTestGateway } from '@wv/testing';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { type Observable, of, throwError } from 'rxjs';
import { FinancialInformationApiService } from './financial-information-api.service';
import { injectForm } from './plain-forms';
import { ProfileCompleteFormApiService } from './profile-complete-form-api.service';

const { users } = API;
const refusal = { status: 400, statusText: 'Bad Request' };

function setUp() {
  const log = vi.fn();
  const fetchExtendedProfile = vi
    .fn(() => throwError(() => ({ status: 503 })) as Observable<object>)
    .mockReturnValueOnce(of({ riskBasedStatus: 'MANDATORY' }));
  TestBed.configureTestingModule({
    providers: [
      provideTestGateway({ error: log }),
      provideAuthServiceMock(),
      { provide: UserStore, useValue: { setUserData: () => undefined } },
      { provide: ExtendedProfileApiService, useValue: { fetchExtendedProfile } },
      FinancialInformationApiService,
    ],
  });
  const ends: string[] = [];
  const follow = (request: Observable<unknown>) =>
    request.subscribe({
      next: () => ends.push('answered'),
      error: ({ status }) => ends.push(`failed ${status}`),
      complete: () => ends.push('complete'),
    });
  return { log, ends, follow, http: TestBed.inject(HttpTestingController) };
}

it('changes the account that it is told, shows how long that takes, and passes a refusal on', () => {
  const { log, ends, follow, http } = setUp();
  const api = TestBed.runInInjectionContext(() => injectForm('demoBalance'));
  follow(api.submit({ amount: '25000.50' }, 90012233));
  const sent = http.expectOne({ method: 'PUT', url: users.submitSetBalanceForm });
  expect([sent.request.body, sent.request.headers.get('vz-trading-account-id')]).toEqual([{ amount: '25000.50' }, '90012233']);
  expect([api.isLoading(), api.isFormSubmitting()]).toEqual([false, true]);
  sent.flush({ type: 'notDemoAccount' }, refusal);
  expect([api.isFormSubmitting(), ...ends]).toEqual([false, 'failed 400']);
  expect(log.mock.calls).toEqual([['[ACM] error in submitSetBalanceForm:', expect.objectContaining({ status: 400 })]]);

  const loading = follow(api.load(90012233));
  const load = http.expectOne(users.setBalanceForm);
  expect([api.isLoading(), load.request.headers.get('vz-trading-account-id')]).toEqual([true, '90012233']);
  loading.unsubscribe();
  expect(api.isLoading()).toBe(false);
});

it('never reports saved answers as failed, or as still owed, when only the profile could not be read anew', () => {
  const { ends, follow, http } = setUp();
  const profiles = TestBed.inject(ExtendedProfileStore);
  profiles.load();
  follow(TestBed.inject(FinancialInformationApiService).submitFinancialInformationForm({ income: 'high' }));
  http.expectOne(users.financialInformationSubmit).flush({ data: {} });
  expect(ends).toEqual(['answered', 'complete']);
  expect(profiles.profile()?.riskBasedStatus).toBe('COMPLETED');
});

it('never bothers a client who still writes with a draft that could not be kept', () => {
  const { log, ends, follow, http } = setUp();
  follow(TestBed.inject(ProfileCompleteFormApiService).storeProfileCompleteForm({ city: 'Athens' }));
  http.expectOne(users.profileCompleteTemporarySave).flush(null, refusal);
  expect(ends).toEqual(['complete']);
  expect(log).toHaveBeenCalledOnce();
});
