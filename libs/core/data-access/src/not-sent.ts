import { HttpContextToken } from '@angular/common/http';

/**
 * True on requests that only a client may send: without a session they are refused before they leave. False on those that have
 * nothing to do with the session, such as a log-in: when they are refused, a new session would not help.
 */
export const NEEDS_SESSION = new HttpContextToken<boolean | undefined>(() => undefined);

/** The moment, on the page's monotonic clock, after which a request must not leave any more. */
export const LEAVE_BY = new HttpContextToken(() => Infinity);

/** A request was stopped before it left, so the gateway has done nothing. The client has been told. */
export class NotSentError extends Error {
  readonly handled = true;
}

/** What a change builds on couldn't be read, so nothing was sent. */
export class UnreadError extends Error {}
