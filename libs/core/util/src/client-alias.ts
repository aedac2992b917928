/**
 * A short name for a client, to tell apart what several people keep on one device. It stays there after they have logged
 * out, so it must not say who they are: many clients share each name.
 */
export function clientAlias(clientId: string | number): string {
  let hash = 0;
  for (const character of String(clientId)) hash = (hash * 31 + character.charCodeAt(0)) % 65_521;
  return hash.toString(36);
}
