import { effect, untracked } from '@angular/core';
import { injectAuthService } from './auth-service';

/**
 * Returns a function to call before something takes time. What that returns tells afterwards whether the same client is still
 * here: `const isStillHere = this.watchClient()`.
 */
export function injectWatchClient(): () => () => boolean {
  const { clientId } = injectAuthService();
  return () => {
    const client = untracked(clientId);
    return () => clientId() === client;
  };
}

/** Calls back each time that a client logs out or another one takes their place, so that nothing of theirs stays. */
export function whenClientLeaves(forget: () => void): void {
  const { clientId } = injectAuthService();
  let client = untracked(clientId);
  effect(() => {
    const last = client;
    client = clientId();
    if (last !== null && last !== client) untracked(forget);
  });
}
