import { comeback } from '@wv/core/util';
import { EMPTY, type MonoTypeOperatorFunction, type Observable, catchError, first, merge, retry, throwError, timer } from 'rxjs';
import { failureOf } from './failure';

/**
 * Asks again for as long as the gateway is away: for what has to be known in the end, such as what a lost answer has done.
 * A comeback ends a pause (in ms) at once. If the gateway refuses, it ends without a value: nothing is known then.
 */
export const retryUntilAnswered =
  <Answer>(pause = 5_000): MonoTypeOperatorFunction<Answer> =>
  (source: Observable<Answer>) =>
    source.pipe(
      retry({
        delay: (error) =>
          failureOf(error) === 'refused' ? throwError(() => error) : merge(timer(pause), comeback()).pipe(first()),
      }),
      catchError(() => EMPTY), // logged where it arises
    );
