import { HttpErrorResponse } from '@angular/common/http';
import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { API } from '@wv/core/config';
import { provideTestGateway } from '@wv/testing';
import { AuthApiService } from './auth-api.service';
import {
  isExpiredTokenError,
  isIncompatibleDomainsError,
  isInvalidCredentialsError,
  isMultipleBrandsError,
  isWrongCodeError,
  readBrandNames,
} from './auth-errors';

const tokens = {
  idToken: 'id',
  idTokenExpirationTime: 'soon',
  accessToken: 'access',
  accessTokenExpirationTime: 'soon',
  brandName: 'wv',
  profileId: 7,
};

function setUp() {
  const logger = { warn: vi.fn(), error: vi.fn() };
  TestBed.configureTestingModule({
    providers: [provideTestGateway(logger)],
  });
  return { api: TestBed.inject(AuthApiService), http: TestBed.inject(HttpTestingController), logger };
}

it.each([
  ['a completed log-in', { ...tokens, refreshToken: 'refresh' }, /^id$/],
  [
    'a question for the second factor',
    { mfaRequired: true, mfaSession: 's', mfaType: 'SMS', brandName: 'wv', profileId: 7 },
    /^SMS$/,
  ],
  ['a log-in without its refresh token', tokens, /^EmailLoginResponseSchema .*login\/email.*refreshToken/],
  ['a second factor without its session', { mfaRequired: true }, /^MfaLoginResponseSchema .*login\/email.*mfaSession/],
])('reads %s', (_, data, outcome) => {
  const { api, http } = setUp();
  const outcomes: string[] = [];
  api.authenticateWithEmail({ username: 'ann', password: 'secret', brand: 'wv', deviceKey: '' }).subscribe({
    next: ({ data }) => outcomes.push(data.mfaRequired ? data.mfaType : data.idToken),
    error: ({ message }) => outcomes.push(message),
  });
  const call = http.expectOne(API.users.loginEmail);
  const { body, headers } = call.request;
  expect(body).toEqual({ username: 'ann', password: 'secret' });
  expect([headers.get('vz-brand-name'), headers.has('vz-device-key')]).toEqual(['wv', false]);
  call.flush({ data });
  expect(outcomes).toEqual([expect.stringMatching(outcome)]);
});

describe.each([
  ['browser', 'web', { method: 'GET', body: null, token: null }, { method: 'GET', body: null, token: null }],
  ['phone', 'ios', { method: 'POST', body: { refreshToken: 'r' }, token: null }, { method: 'POST', body: {}, token: 'r' }],
])('on the %s', (_, platform, login, revocation) => {
  beforeEach(() => vi.stubGlobal('Capacitor', { getPlatform: () => platform }));
  afterEach(() => vi.unstubAllGlobals());

  it('sends the refresh token only if no cookie names the session, and never accepts a new one', () => {
    const { api, http, logger } = setUp();
    const look = (path: string) => {
      const call = http.expectOne(path);
      const { method, body, headers } = call.request;
      return { call, seen: { method, body, token: headers.get('vz-refresh-token') } };
    };
    const answers: unknown[] = [];
    api.authenticateWithToken('r', null, 'id', 'device').subscribe((answer) => answers.push(answer));
    const renewal = look(API.users.loginToken);
    renewal.call.flush({ data: { ...tokens, refreshToken: 'other' } });
    expect([renewal.seen, answers]).toEqual([login, [{ data: tokens }]]);

    api.revokeToken('r');
    const end = look(API.users.tokensRevoke);
    end.call.flush(null, { status: 500, statusText: 'Down' });
    expect(end.seen).toEqual(revocation);
    expect([logger.warn.mock.calls.length, logger.error.mock.calls.length]).toEqual([1, 0]);
  });
});

it.each([
  [400, { type: 'failedToLoginUser' }, [isInvalidCredentialsError]],
  [409, { type: 'multipleBrandNames' }, [isMultipleBrandsError]],
  [400, { type: 'incompatibleDomains' }, [isIncompatibleDomainsError]],
  [400, { type: 'tokenNotFound' }, [isExpiredTokenError]],
  [400, { type: 'failedToValidateMfaSoftwareCode' }, [isWrongCodeError]],
  [401, { message: 'Invalid code or auth state for the user.' }, [isWrongCodeError]],
  [409, { type: 'failedToLoginUser' }, []],
  [409, null, []],
])('tells refusals apart: %i %o', (status, error, fitting) => {
  const entry = [isInvalidCredentialsError, isMultipleBrandsError, isIncompatibleDomainsError];
  const guards = [...entry, isExpiredTokenError, isWrongCodeError];
  expect(guards.filter((fits) => fits(new HttpErrorResponse({ status, error })))).toEqual(fitting);
});

it('reads the brands that a client may choose from', () => {
  const error = { type: 'multipleBrandNames', payload: { brandNames: ['wv', 'wvmu'] } };
  expect(readBrandNames(new HttpErrorResponse({ status: 409, error }))).toEqual(['wv', 'wvmu']);
  expect(readBrandNames(new HttpErrorResponse({ status: 409 }))).toEqual([]);
});
