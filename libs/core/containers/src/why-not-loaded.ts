import { OutdatedPageError } from './container';
import { readVersions } from './open-application';

/**
 * "outdated": the next release has taken the place of the script, and a reload brings it. "offline": nothing can be loaded now.
 * "broken": it should be there, so it is worth another try.
 */
export type WhyNotLoaded = 'outdated' | 'offline' | 'broken';

/** The application and its revision, in the address of each of its scripts. */
const ADDRESS = /\/(\w+)\/([0-9a-f]{12})\//;

/** Why a script of the page could not be loaded, by the revision that is deployed now. */
export async function whyNotLoaded(error: unknown): Promise<WhyNotLoaded> {
  if (error instanceof OutdatedPageError) return 'outdated';
  if (!navigator.onLine) return 'offline';
  const { message = '', request = message } = Object(error) as { message?: string; request?: string };
  // Not every browser names the script.
  const ownScript = document.querySelector<HTMLScriptElement>('script[src*="/host/"]')?.src ?? '';
  const [, application = 'host', revision] = ADDRESS.exec(request) ?? ADDRESS.exec(ownScript) ?? [];
  try {
    const now = await readVersions(application);
    return revision && now.revision !== revision ? 'outdated' : 'broken';
  } catch (failure) {
    return failure instanceof TypeError ? 'offline' : 'broken';
  }
}
