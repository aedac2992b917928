/** The texts of a session as the gateway sent them; all null while signed out. */
export interface Session {
  readonly idToken: string | null;
  readonly idTokenExpirationTime: string | null;
  readonly accessToken: string | null;
  readonly accessTokenExpirationTime: string | null;
  readonly refreshToken: string | null;
  readonly refreshTokenExpirationTime: string | null;
}

export const SIGNED_OUT: Session = {
  idToken: null,
  idTokenExpirationTime: null,
  accessToken: null,
  accessTokenExpirationTime: null,
  refreshToken: null,
  refreshTokenExpirationTime: null,
};

export const ID_TOKEN_KEY = 'idToken';

/** Where the browser keeps them, in the order of writing: when the id token changes, the other tabs read them all. */
const KEYS: readonly (readonly [keyof Session, string])[] = [
  ['refreshTokenExpirationTime', 'refreshTokenExpiry'],
  ['refreshToken', 'refreshToken'],
  ['accessTokenExpirationTime', 'accessTokenExpiry'],
  ['accessToken', 'accessToken'],
  ['idTokenExpirationTime', 'idTokenExpiry'],
  ['idToken', ID_TOKEN_KEY],
];

/** The session that the tabs of this browser share. */
export const readStoredSession = (): Session =>
  Object.fromEntries(KEYS.map(([field, key]) => [field, localStorage.getItem(key)])) as unknown as Session;

/** What is empty keeps its stored value: a renewal brings no refresh token. */
export function writeStoredSession(session: { [Field in keyof Session]?: string | null }): void {
  for (const [field, key] of KEYS) {
    const value = session[field];
    if (value) localStorage.setItem(key, value);
  }
}

export function removeStoredSession(): void {
  for (const [, key] of KEYS) localStorage.removeItem(key);
}

/** Whether this browser is signed in, even if this tab doesn't know yet. */
export const hasStoredSession = (): boolean => !!localStorage.getItem(ID_TOKEN_KEY);
