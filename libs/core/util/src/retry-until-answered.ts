import { type MonoTypeOperatorFunction, first, merge, retry, timer } from 'rxjs';
import { comeback } from './comeback';

/**
 * Asks again for as long as the gateway is away: for what has to be known in the end, such as what a lost answer has done.
 * A comeback ends a pause (in ms) at once.
 */
export const retryUntilAnswered = <Answer>(pause = 5_000): MonoTypeOperatorFunction<Answer> =>
  retry({ delay: () => merge(timer(pause), comeback()).pipe(first()) });
