import { EMPTY, type Observable, catchError, concatMap, map, take, tap } from 'rxjs';
import { failureOf } from './failure';
import { UnreadError, watchDelay } from './not-sent';

declare const current: unique symbol;

/** A whole record, put together from what the gateway holds now. Only `rewrite` makes one. */
export type CurrentRecord = object & { readonly [current]: true };

interface Rewriting<Stored, Answer> {
  read: Observable<Stored>;
  /** Puts the client's changes, and nothing else, into what has been read. Without a value nothing is sent. */
  change: (stored: Stored) => object | undefined;
  send: (record: CurrentRecord) => Observable<Answer>;
}

/**
 * Changes a part of what the gateway only takes as a whole. It is read first: what was read earlier would undo what the client has
 * changed on another device since. If it can't be read, nothing is sent.
 */
export const rewrite = <Stored, Answer>({ read, change, send }: Rewriting<Stored, Answer>): Observable<Answer> => {
  const refuseLate = watchDelay();
  return read.pipe(
    take(1),
    tap(refuseLate),
    map((stored) => change(stored) as CurrentRecord | undefined),
    catchError((cause) => {
      throw failureOf(cause) === 'lost' ? new UnreadError('Nothing was changed: the record could not be read', { cause }) : cause;
    }),
    concatMap((record) => (record ? send(record) : EMPTY)),
  );
};
