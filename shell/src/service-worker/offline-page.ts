/** Written into the build: the page of `offline-page.html`, and what stands in its places in each language. */
declare const OFFLINE: { page: string; texts: Readonly<Record<string, Record<string, string>>> };

/** A page of the application, or without a network one that says so. */
export async function openPage({ request, preloadResponse }: Pick<FetchEvent, 'request' | 'preloadResponse'>): Promise<Response> {
  try {
    return (await preloadResponse) ?? (await fetch(request));
  } catch {
    const [, language] = new URL(request.url).pathname.split('/');
    const texts = OFFLINE.texts[language] ?? OFFLINE.texts['en'];
    const page = OFFLINE.page.replace(/{{ '(\w+)' }}/g, (_, key: string) => texts[key]);
    return new Response(page, { status: 503, headers: { 'content-type': 'text/html; charset=utf-8' } });
  }
}
