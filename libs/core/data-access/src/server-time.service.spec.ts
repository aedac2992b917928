import { TestBed } from '@angular/core/testing';
import { ServerTimeService } from './server-time.service';

beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-01-14T12:00:00Z') }));
afterEach(() => void vi.useRealTimers());

it("keeps the server's time whatever happens to the device's clock", () => {
  const clock = TestBed.inject(ServerTimeService);
  expect(clock.getDate()).toEqual(new Date('2026-01-14T12:00:00Z'));

  const corrected = vi.fn();
  clock.corrected$.subscribe(corrected);
  clock.updateServerTime('2026-01-14T12:00:01Z', performance.now()); // as answers differ
  expect(corrected).not.toHaveBeenCalled();
  clock.updateServerTime('2026-01-14T12:10:00Z', performance.now() - 250);
  expect(corrected).toHaveBeenCalledOnce();
  vi.setSystemTime(new Date('2030-01-01T00:00:00Z'));
  vi.advanceTimersByTime(1000);
  for (const unreadable of ['', null, 'soon']) clock.updateServerTime(unreadable, performance.now());
  expect(clock.getDate()).toEqual(new Date('2026-01-14T12:10:01.250Z'));
});
