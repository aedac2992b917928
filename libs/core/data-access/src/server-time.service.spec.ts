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

it('goes by the headers of quick answers as long as none names the time', () => {
  const clock = TestBed.inject(ServerTimeService);
  const read = (date: string | null, took = 100) => {
    clock.readHeader(date, performance.now() - took);
    return clock.getDate().toISOString();
  };
  const device = '2026-01-14T12:00:00.000Z';
  expect([read(null), read('Wed, 14 Jan 2026 11:59:58 GMT'), read('Wed, 14 Jan 2026 12:05:00 GMT', 9000)]).toEqual(
    Array(3).fill(device),
  );
  expect(read('Wed, 14 Jan 2026 12:05:00 GMT')).toBe('2026-01-14T12:05:00.000Z');
  clock.updateServerTime('2026-01-14T12:10:00Z', performance.now());
  expect(read('Wed, 14 Jan 2026 12:05:00 GMT')).toBe('2026-01-14T12:10:00.000Z');
});
