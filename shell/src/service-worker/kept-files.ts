const NAME = 'files';
/** More than a release has: files of old ones make way. */
const MOST = 1000;

/** A file that has its revision in its address never changes. Nothing else is kept, least of all an answer of the gateway. */
export function isKept({ method, url }: Pick<Request, 'method' | 'url'>, own: string): boolean {
  const { origin, pathname } = new URL(url);
  return method === 'GET' && origin === own && /^\/ng-mfes\/(\w+\/[\da-f]{12}\/|shared\/.*-[\w-]{8}\.\w+$)/.test(pathname);
}

/** Many servers answer a file that they lack, or don't have yet, with a page, as if all were well. */
const isFile = ({ ok, headers }: Response): boolean => ok && !headers.get('content-type')?.startsWith('text/html');

/** From the second time on, answers without the network. Where the browser's storage is damaged or full, nothing is kept. */
export async function keepFile(request: Request): Promise<Response> {
  const files = await caches.open(NAME).catch(() => undefined);
  const kept = await files?.match(request).catch(() => undefined);
  if (kept && isFile(kept)) return kept;
  let answer = await fetch(request);
  if (!isFile(answer)) answer = await fetch(request, { cache: 'reload' }); // the browser's own cache may hold such a page for a year
  // If we passed the page on, the browser would remember it as the file, even after a reload.
  if (!isFile(answer)) return answer.ok ? Response.error() : answer;
  await files?.put(request, answer.clone()).catch(() => undefined);
  return answer;
}

export async function limitKeptFiles(): Promise<void> {
  const files = await caches.open(NAME);
  const addresses = await files.keys(); // the oldest first
  await Promise.all(addresses.slice(0, -MOST).map((address) => files.delete(address)));
}
