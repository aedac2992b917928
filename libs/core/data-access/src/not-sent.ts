import { HttpContextToken } from '@angular/common/http';

/** Set on requests that only a client may send: without a session they are refused before they leave. */
export const NEEDS_SESSION = new HttpContextToken(() => false);

/** The moment, on the page's monotonic clock, after which a request must not leave any more. */
export const LEAVE_BY = new HttpContextToken(() => Infinity);

/** A request was stopped before it left. Nothing has changed at the gateway, and the client has been told. */
export class NotSentError extends Error {
  readonly handled = true;
}
