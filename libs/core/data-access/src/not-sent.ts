import { HttpContextToken } from '@angular/common/http';
import { startStopwatch } from '@wv/core/util';

/**
 * True on requests that only a client may send: without a session they are refused before they leave. False on those that have
 * nothing to do with the session, such as a log-in: when they are refused, a new session would not help.
 */
export const NEEDS_SESSION = new HttpContextToken<boolean | undefined>(() => undefined);

/** How long, in ms, a request may still wait before it leaves. */
export const TIME_LEFT = new HttpContextToken<() => number>(() => () => Infinity);

/** A request was stopped before it left, so the gateway has done nothing. The client has been told. */
export class NotSentError extends Error {
  readonly handled = true;
}

/** What a change builds on couldn't be read, or not in time, so nothing was sent. */
export class UnreadError extends Error {}

/** In ms: longer than all that a command waits for while the device is awake. */
const LONGEST_WAIT = 120_000;

/**
 * To be called when the client gives a command. Returns a function to call just before the command leaves: it throws if the device
 * has slept meanwhile, since prices are others by then, and nobody expects anything to be sent.
 */
export function watchDelay(): () => void {
  const passed = startStopwatch();
  return () => {
    if (passed() > LONGEST_WAIT) throw new UnreadError('Nothing was sent: the command would have left too late');
  };
}
