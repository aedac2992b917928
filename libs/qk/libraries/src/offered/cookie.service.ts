const ATTRIBUTES = ';Path=/;SameSite=Strict;Secure';

/** Cookies that last for the browser session. */
export class QkCookieService {
  getViewerCountry(): string | undefined {
    return this.getFunctionSessionCookie('visitorCountry');
  }
  getViewContentIntent(): string | undefined {
    return this.getFunctionSessionCookie('VIEW_CONTENT_INTENT');
  }
  saveIntentToViewContent(): void {
    this.saveFunctionalSessionCookie('VIEW_CONTENT_INTENT', 'true');
  }
  getGID(): string | undefined {
    return this.getFunctionSessionCookie('gid');
  }
  saveGID(value: string): void {
    this.saveFunctionalSessionCookie('gid', value);
  }
  removeGID(): void {
    this.removeFunctionalSessionCookie('gid');
  }

  /** The value up to its first "=". */
  getFunctionSessionCookie(name: string): string | undefined {
    const entries = document.cookie.split(';').map((entry) => entry.trim());
    return entries.find((entry) => entry.startsWith(`${name}=`))?.split('=')[1];
  }
  saveFunctionalSessionCookie(name: string, value: string): void {
    document.cookie = `${name}=${value}${ATTRIBUTES}`;
  }
  removeFunctionalSessionCookie(name: string): void {
    document.cookie = `${name}=${ATTRIBUTES};expires=Thu, 01 Jan 1970 00:00:01 GMT`;
  }
}
