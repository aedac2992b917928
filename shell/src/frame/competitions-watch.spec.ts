import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { UserStore } from '@wv/domains/shared/user';
import { CompetitionsStore } from '@wv/social-trading/core/competitions';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { of } from 'rxjs';
import { watchCompetitions } from './competitions-watch';

it.each([
  ['reads the accounts again when a competition has ended since they were read', 'ended', 1],
  ['leaves the accounts alone while their competitions run', 'inProgress', 0],
])('%s', (_, status, readings) => {
  const reload = vi.fn();
  const accounts = [
    { socialTradingStatus: null, isReadOnly: false },
    { socialTradingStatus: 'COMPETITION', isReadOnly: false },
    { socialTradingStatus: 'COMPETITION', isReadOnly: true },
  ];
  const competitions = signal([{ status, _additional: { status: 'Joined' } }]);
  TestBed.configureTestingModule({
    providers: [
      provideAuthServiceMock(),
      { provide: UserStore, useValue: { accounts: () => accounts, reload } },
      { provide: CompetitionsStore, useValue: { competitions, loadStream: () => of({}) } },
    ],
  });
  TestBed.runInInjectionContext(watchCompetitions);
  expect(reload).toHaveBeenCalledTimes(readings);
});
