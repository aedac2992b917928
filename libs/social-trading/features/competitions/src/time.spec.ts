import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ServerTimeService } from '@wv/core/data-access';
import { NEVER } from 'rxjs';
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

it('counts down while the ranks move, which renews the competition', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  TestBed.inject(ServerTimeService).updateServerTime('2026-11-12T00:27:55Z', performance.now());
  const competition = signal({ endsAt: END });
  const now = TestBed.runInInjectionContext(() => injectNow(() => competition().endsAt));
  for (let passed = 0; passed < 10; passed++) {
    competition.set({ endsAt: END });
    TestBed.tick();
    vi.advanceTimersByTime(1000);
  }
  expect(writeSpan(Date.parse(END) - now(), 'en')).toBe('1 minute');
});

it('counts down in browsers that tell the time in steps of 100 ms', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const time = Date.parse(END) - 10_000;
  const passed = performance.now();
  const getDate = () => new Date(time + Math.floor((performance.now() - passed) / 100) * 100);
  const clock = { getDate, corrected$: NEVER };
  TestBed.configureTestingModule({ providers: [{ provide: ServerTimeService, useValue: clock }] });
  const now = TestBed.runInInjectionContext(() => injectNow(() => END));
  for (let steps = 0; steps < 3000; steps++) {
    TestBed.tick();
    vi.advanceTimersByTime(1);
  }
  expect(writeSpan(Date.parse(END) - now(), 'en')).toBe('7 seconds');
});
