import { HttpContextToken } from '@angular/common/http';

/** The moment, on the page's monotonic clock, after which a request must not leave any more. */
export const LEAVE_BY = new HttpContextToken(() => Infinity);

/** A request was stopped before it left. Nothing has changed at the gateway, and the client has been told. */
export class NotSentError extends Error {
  readonly handled = true;
}
