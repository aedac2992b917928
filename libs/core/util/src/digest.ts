/** Lets those who know the texts recognise them again, and tells nobody else what they are. */
export async function digestOf(...texts: (string | null)[]): Promise<string> {
  const digest = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(JSON.stringify(texts)));
  return btoa(String.fromCharCode(...new Uint8Array(digest)));
}
