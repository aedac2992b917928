import type { RequestEvent } from './worker-scope';

/** Written into the build: the page of `offline-page.html` in each language. */
declare const OFFLINE_PAGES: Readonly<Record<string, string>>;

/** A page of the application, or without a network one that says so. */
export async function openPage({
  request,
  preloadResponse,
}: Pick<RequestEvent, 'request' | 'preloadResponse'>): Promise<Response> {
  try {
    return (await preloadResponse) ?? (await fetch(request));
  } catch {
    const [, language] = new URL(request.url).pathname.split('/');
    const page = OFFLINE_PAGES[language] ?? OFFLINE_PAGES['en'];
    return new Response(page, { status: 503, headers: { 'content-type': 'text/html; charset=utf-8' } });
  }
}
