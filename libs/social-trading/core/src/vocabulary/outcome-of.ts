import { type Observable, filter, from, map } from 'rxjs';

interface Ended {
  readonly end: string;
  readonly error?: unknown;
  readonly reason?: string;
}

/** How a command ended, for a row of requests: its end, or else the reason as an error. Nobody hears of a client who has left. */
export const outcomeOf = <End extends Ended>(command: Promise<End>): Observable<End> =>
  from(command).pipe(
    filter(({ end }) => end !== 'left'),
    map((ended) => {
      if (ended.end === 'done' || ended.end === 'already') return ended;
      throw ended.error ?? ended.reason ?? ended.end;
    }),
  );
