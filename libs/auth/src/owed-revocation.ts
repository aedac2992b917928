import { isPhoneShell } from '@wv/core/util';
import { hasStoredSession } from './stored-session';

const KEY = 'isRevocationOwed';

/**
 * A log-out that the gateway has not answered: the session would live on there. A browser knows it by its cookie and
 * remembers the debt across restarts; a phone has to name the refresh token, which only memory may hold.
 */
export class OwedRevocation {
  private refreshToken?: string;

  remember(refreshToken: string): void {
    if (isPhoneShell()) this.refreshToken = refreshToken;
    else localStorage.setItem(KEY, 'true');
  }

  forget(): void {
    this.refreshToken = undefined;
    localStorage.removeItem(KEY);
  }

  /** The refresh token, in a browser an empty text. A session that has begun since took the place of the old one's cookie. */
  read(): string | undefined {
    if (isPhoneShell()) return this.refreshToken;
    return localStorage.getItem(KEY) && !hasStoredSession() ? '' : undefined;
  }
}
