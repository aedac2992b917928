import { TestBed } from '@angular/core/testing';
import { ServerTimeService } from '@wv/core/data-access';
import { injectNow, writeSpan } from './time';

it('knows at once how much time is left after the device has slept', () => {
  const clock = TestBed.inject(ServerTimeService);
  clock.updateServerTime('2026-11-11T15:00:00Z', performance.now());
  const now = TestBed.runInInjectionContext(() => injectNow(60_000));
  const left = () => writeSpan(Date.parse('2026-11-12T00:30:00Z') - now(), 'en');
  expect(left()).toBe('9 hours');
  clock.updateServerTime('2026-11-11T20:00:00Z', performance.now());
  expect(left()).toBe('4 hours');
});
