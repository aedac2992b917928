import { HttpErrorResponse } from '@angular/common/http';
import { NotSentError, UnreadError } from './not-sent';

/**
 * What a request's failure means. "refused": the gateway has said no, and would say so again. "later": it hasn't looked at the
 * request, but will in a while, as when the session is renewed or it was asked too often. "unsent": the request was stopped before
 * it left, and the client knows why. "lost": there is no readable answer, and nobody knows whether anything was done.
 */
export type Failure = 'refused' | 'later' | 'unsent' | 'lost';

/** Unauthorized, too early, precondition required, too many requests. */
const PASSING: readonly number[] = [401, 425, 428, 429];

/**
 * A company's firewall may put its own page in place of an answer, also of the one that says that all is done. While a gateway
 * starts, what stands before it may answer with a page, too.
 */
const isNotFromGateway = ({ status, headers }: HttpErrorResponse): boolean =>
  (status === 403 || status === 404) && !!headers.get('content-type')?.startsWith('text/html');

export function failureOf(error: unknown): Failure {
  if (error instanceof NotSentError) return 'unsent';
  if (error instanceof UnreadError) return 'later';
  if (!(error instanceof HttpErrorResponse) || error.status === 408 || isNotFromGateway(error)) return 'lost';
  if (PASSING.includes(error.status)) return 'later';
  return error.status >= 400 && error.status < 500 ? 'refused' : 'lost';
}

/** There is no such thing, or not any more: an answer, and no failure. */
export const isNotFound = (error: unknown): boolean =>
  error instanceof HttpErrorResponse && error.status === 404 && !isNotFromGateway(error);
