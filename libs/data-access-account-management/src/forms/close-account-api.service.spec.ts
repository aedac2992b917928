import { HttpTestingController } from '@angular/common/http/testing';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { API } from '@wv/core/config';
import { UserStore } from '@wv/domains/shared/user';
import { provideTestGateway } from '@wv/testing';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { defer, of } from 'rxjs';
import { CloseAccountApiService } from './close-account-api.service';

it.each([
  ['a lost answer', 0, [2], 'closed'],
  ['a lost answer to a request that the browser has repeated', 404, [2], 'closed'],
  ['a lost request', 0, [1, 2], 'failed 0'],
  ['a refusal', 400, [1, 2], 'failed 400'],
])('after %s tells whether the account is closed', async (_, status, atGateway, end) => {
  const accountIds = signal([1, 2]);
  TestBed.configureTestingModule({
    providers: [
      provideTestGateway(),
      provideAuthServiceMock(),
      { provide: UserStore, useValue: { accountIds, reloadStream: () => defer(() => of(accountIds.set(atGateway))) } },
    ],
  });
  const api = TestBed.inject(CloseAccountApiService);
  const ends: string[] = [];
  api.closeAccount({ password: 'x' }, 'Demo', 1).subscribe({
    next: () => ends.push('closed'),
    error: ({ status }) => ends.push(`failed ${status}`),
  });
  const request = TestBed.inject(HttpTestingController).expectOne(API.users.closeDemoAccount);
  request.error(new ProgressEvent('error'), { status, statusText: 'x' });
  expect(api.isFormSubmitting()).toBe(true);
  await expect.poll(() => ends).toEqual([end]);
  expect(api.isFormSubmitting()).toBe(false);
});
