const NAME = 'files';
/** More than a release has: files of old ones make way. */
const MOST = 1000;

/** A file that has its revision in its address never changes. Nothing else is kept, least of all an answer of the gateway. */
export function isKept({ method, url }: Pick<Request, 'method' | 'url'>, own: string): boolean {
  const { origin, pathname } = new URL(url);
  return method === 'GET' && origin === own && /^\/ng-mfes\/(\w+\/[\da-f]{12}\/|shared\/.*-[\w-]{8}\.\w+$)/.test(pathname);
}

/** From the second time on without the network. */
export async function keepFile(request: Request): Promise<Response> {
  const files = await caches.open(NAME);
  const kept = await files.match(request);
  if (kept) return kept;
  const answer = await fetch(request);
  if (answer.ok) await files.put(request, answer.clone()).catch(() => undefined); // a full disk is no reason to fail
  return answer;
}

export async function limitKeptFiles(): Promise<void> {
  const files = await caches.open(NAME);
  const addresses = await files.keys(); // the oldest first
  await Promise.all(addresses.slice(0, -MOST).map((address) => files.delete(address)));
}
