import { TestBed } from '@angular/core/testing';
import { AccountFigures } from '@wv/domains/shared/client-trading/data-access';
import { EligibilityStore, UserStore } from '@wv/domains/shared/user';
import { of, throwError } from 'rxjs';
import { MoneyComponent } from './money';
import { RecentTrades } from './recent-trades.store';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('keeps reading what the other accounts are worth while the client looks, whatever becomes of an answer', () => {
  const refreshFinancialData = vi.fn(() => of(undefined)).mockReturnValueOnce(throwError(() => new Error('lost')));
  TestBed.configureTestingModule({
    providers: [
      {
        provide: UserStore,
        useValue: { tradingAccountId: () => 7, loadFinancialData: () => of(undefined), refreshFinancialData },
      },
      { provide: AccountFigures, useValue: {} },
      { provide: EligibilityStore, useValue: {} },
      { provide: RecentTrades, useValue: {} },
    ],
  });
  TestBed.overrideTemplate(MoneyComponent, '');
  const home = TestBed.createComponent(MoneyComponent);
  vi.advanceTimersByTime(120_000);
  expect(refreshFinancialData).toHaveBeenCalledTimes(2);
  home.destroy();
  vi.advanceTimersByTime(120_000);
  expect(refreshFinancialData).toHaveBeenCalledTimes(2);
});
