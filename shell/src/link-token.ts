/**
 * The token of the link that opened this page. It isn't in the address any more, which outside scripts read and pass on:
 * `before.js` has put it into the entry of the browser's history, where it outlives a reload.
 */
export const readLinkToken = (): string => (history.state as { token?: string } | null)?.token ?? '';
