const KEY = 'registeredAt';

/** In ms: the link in the mail is no longer of use by then. */
const LIFETIME = 7 * 86_400_000;

/** This browser's own client has yet to confirm their address. */
export const noteRegistration = (): void => localStorage.setItem(KEY, new Date().toISOString());

/** Whether a client has registered here. It holds for one confirmation. */
export function takeRegistration(): boolean {
  const time = Date.parse(localStorage.getItem(KEY) ?? '');
  localStorage.removeItem(KEY);
  return time > Date.now() - LIFETIME;
}
