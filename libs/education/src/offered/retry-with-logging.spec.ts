import { HttpErrorResponse } from '@angular/common/http';
import type { Logger } from '@wv/core/data-access';
import { defer, throwError } from 'rxjs';
import { retryWithLogging } from './retry-with-logging';

it.each([
  [503, 4, ['#1 in 1000ms', '#2 in 4000ms', '#3 in 9000ms']],
  [404, 1, []],
])('after a failure with status %s it has sent %s requests', async (status, sent, waits) => {
  vi.useFakeTimers();
  const logger = { warn: vi.fn(), error: vi.fn() };
  const failure = new HttpErrorResponse({ status, url: '/terms' });
  const send = vi.fn(() => throwError(() => failure));
  const failed = vi.fn();
  defer(send)
    .pipe(retryWithLogging(logger as unknown as Logger, 'No terms'))
    .subscribe({ error: failed });
  await vi.advanceTimersByTimeAsync(14_000);
  vi.useRealTimers();
  expect(send).toHaveBeenCalledTimes(sent);
  expect(logger.warn.mock.calls.flat()).toEqual(waits.map((wait) => `Retrying request /terms - attempt ${wait}`));
  expect(logger.error.mock.calls).toEqual([['No terms', failure]]);
  expect(failed).toHaveBeenCalledWith(failure);
});
