import { type Observable, ReplaySubject } from 'rxjs';

/** Sends a request for callers who may not wait for its answer; those who do get it all the same. */
export function atOnce<Answer>(request: Observable<Answer>): Observable<Answer> {
  const answer = new ReplaySubject<Answer>(1);
  request.subscribe(answer);
  return answer.asObservable();
}
