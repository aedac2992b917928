import { TestBed } from '@angular/core/testing';
import { ServerTimeService } from '@wv/core/data-access';
import { injectNow, writeSpan } from './time';

const END = '2026-11-12T00:30:00Z';

it('knows at once how much time is left after the device has slept', () => {
  const clock = TestBed.inject(ServerTimeService);
  clock.updateServerTime('2026-11-11T15:00:00Z', performance.now());
  const now = TestBed.runInInjectionContext(() => injectNow(() => END));
  const left = () => writeSpan(Date.parse(END) - now(), 'en');
  expect(left()).toBe('9 hours');
  clock.updateServerTime('2026-11-11T20:00:00Z', performance.now());
  expect(left()).toBe('4 hours');
});

it('counts down by the minute, and by the second in the last one', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  TestBed.inject(ServerTimeService).updateServerTime('2026-11-12T00:27:50Z', performance.now());
  const now = TestBed.runInInjectionContext(() => injectNow(() => END));
  const shown = [0, 9, 2, 60, 1, 57, 5].map((seconds) => {
    for (let passed = 0; passed < seconds; passed++) {
      TestBed.tick();
      vi.advanceTimersByTime(1000);
    }
    return writeSpan(Date.parse(END) - now(), 'en');
  });
  expect(shown).toEqual(['2 minutes', '2 minutes', '1 minute', '59 seconds', '58 seconds', '1 second', '0 seconds']);
});
