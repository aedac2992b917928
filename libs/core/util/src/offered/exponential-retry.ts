import { HttpErrorResponse } from '@angular/common/http';
import { type MonoTypeOperatorFunction, defer, retry, throwError, timer } from 'rxjs';

export interface RetrySettings {
  /** After the first failure. */
  maxRetries?: number;
  /** In ms. */
  initialDelay?: number;
  delayMultiplier?: number;
  /** Caps the sum of all waits, in ms; undefined means no cap. */
  maxElapsedTime?: number;
  shouldRetry?: (error: unknown, retryNumber: number, waited: number) => boolean;
}

/** True for failures that may be temporary: a busy or failing server, or anything but an HTTP failure. */
export const defaultSkipExponentialRetry = (error: unknown): boolean =>
  !(error instanceof HttpErrorResponse) || [408, 428].includes(error.status) || (error.status >= 500 && error.status <= 511);

/**
 * Tries again after longer and longer waits. `Gateway` has `retries` of its own, which go by `failureOf`. Never use this for a request that
 * moves money: it might be carried out twice.
 */
export function exponentialRetry<T>(settings: RetrySettings = {}): MonoTypeOperatorFunction<T> {
  const { maxRetries, initialDelay, delayMultiplier, maxElapsedTime, shouldRetry } = {
    maxRetries: 5,
    initialDelay: 500,
    delayMultiplier: 2,
    maxElapsedTime: 32_000,
    shouldRetry: defaultSkipExponentialRetry,
    ...settings,
  };
  return (source) =>
    defer(() => {
      let waited = 0;
      let next = initialDelay;
      const delay = (error: unknown, retryNumber: number) => {
        if (!shouldRetry(error, retryNumber, waited) || (maxElapsedTime !== undefined && waited + next > maxElapsedTime)) {
          return throwError(() => error);
        }
        const wait = next;
        waited += wait;
        next *= delayMultiplier;
        return timer(wait);
      };
      return source.pipe(retry({ count: maxRetries, delay }));
    });
}
