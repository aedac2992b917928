import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TradingUsageApiService } from '@members-area/data-access-account-management';
import { UserStore } from '@wv/domains/shared/user';
import { of, throwError } from 'rxjs';
import { reportAccountInUse } from './account-in-use';

afterEach(() => vi.useRealTimers());

it('reports each account that a client settles on, also after a report that failed, but none of a competition', () => {
  vi.useFakeTimers();
  const tradingAccountId = signal<number | undefined>(undefined);
  const heldAccount = signal<number | null>(null);
  const reported: (number | undefined)[] = [];
  const updateCurrentAccount = () => {
    reported.push(tradingAccountId());
    return reported.length === 1 ? throwError(() => new Error('503')) : of(null);
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: UserStore, useValue: { heldAccount, tradingAccountId } },
      { provide: TradingUsageApiService, useValue: { updateCurrentAccount } },
    ],
  });
  TestBed.runInInjectionContext(reportAccountInUse);
  for (const [account, stay] of [
    [undefined, 5000],
    [1, 5000],
    [2, 100],
    [3, 5000],
    [77, 5000],
  ] as const) {
    heldAccount.set(account === 77 ? account : null);
    tradingAccountId.set(account);
    TestBed.tick();
    vi.advanceTimersByTime(stay);
  }
  expect(reported).toEqual([1, 3]);
});
