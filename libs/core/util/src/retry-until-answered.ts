import { type MonoTypeOperatorFunction, first, merge, retry, timer } from 'rxjs';
import { tabVisible } from './time';

/**
 * Asks again for as long as the gateway is away: for what has to be known in the end, such as what a lost answer has done.
 * The client's return to the page ends a pause (in ms) at once.
 */
export const retryUntilAnswered = <Answer>(pause = 5_000): MonoTypeOperatorFunction<Answer> =>
  retry({ delay: () => merge(timer(pause), tabVisible()).pipe(first()) });
