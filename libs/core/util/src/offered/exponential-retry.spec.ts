import { HttpErrorResponse } from '@angular/common/http';
import { defer, throwError } from 'rxjs';
import { type RetrySettings, exponentialRetry } from './exponential-retry';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** The moments, in ms from the start, at which a source that always fails is asked. */
async function attempts(error: unknown, settings?: RetrySettings): Promise<number[]> {
  let start = Date.now();
  let moments: number[] = [];
  const source = defer(() => {
    moments.push(Date.now() - start);
    return throwError(() => error);
  }).pipe(exponentialRetry(settings));

  const ask = async () => {
    [start, moments] = [Date.now(), []];
    const failed = vi.fn();
    source.subscribe({ error: failed });
    await vi.advanceTimersByTimeAsync(100_000);
    expect(failed.mock.calls).toEqual([[error]]);
    return moments;
  };
  const first = await ask();
  expect(await ask()).toEqual(first); // a new request doesn't wait any longer
  return first;
}

const answer = (status: number) => new HttpErrorResponse({ status });

it('waits longer before every next try and then hands the failure on', async () => {
  expect(await attempts(answer(503))).toEqual([0, 500, 1500, 3500, 7500, 15500]);
});

it('gives up before the waits exceed their cap', async () => {
  expect(await attempts(answer(503), { maxElapsedTime: 1500 })).toEqual([0, 500, 1500]);
});

it.each([
  [408, true],
  [428, true],
  [511, true],
  [512, false],
  [400, false],
  [401, false],
  [0, false],
])('after status %i: tries again %s', async (status, again) => {
  expect((await attempts(answer(status))).length > 1).toBe(again);
});

it('tries again after a failure that is no answer of the gateway', async () => {
  expect(await attempts(new Error('unreadable'), { maxRetries: 1 })).toEqual([0, 500]);
});
