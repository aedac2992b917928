import { TestBed } from '@angular/core/testing';
import { injectThisWeek } from './this-week';

it('turns from Sunday to Monday while the page stays open', () => {
  vi.useFakeTimers({ now: new Date(2026, 0, 11, 23, 59, 30) });
  const week = TestBed.runInInjectionContext(injectThisWeek);
  const before = new Date(week());
  vi.advanceTimersByTime(60_000);
  expect([before, new Date(week())]).toEqual([new Date(2026, 0, 5), new Date(2026, 0, 12)]);
  vi.useRealTimers();
});
