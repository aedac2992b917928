import { OutdatedPageError } from './container';
import { isOfThisPage, readVersions } from './open-application';

/**
 * "outdated": the next release has taken the place of the script, and a reload brings it. "offline": nothing can be loaded now.
 * "broken": it should be there, so it is worth another try. "unfit": it was built elsewhere, for a name that pages don't share any
 * more, and no reload would help.
 */
export type WhyNotLoaded = 'outdated' | 'offline' | 'broken' | 'unfit';

/** The application and its revision, in the address of each of its scripts. */
const ADDRESS = /\/(\w+)\/([0-9a-f]{12})\//;

/** Why a script of the page could not be loaded, by the revision that is deployed now. */
export async function whyNotLoaded(error: unknown): Promise<WhyNotLoaded> {
  if (!navigator.onLine) return 'offline';
  const { message = '', request = message } = Object(error) as { message?: string; request?: string };
  // Not every browser names the script.
  const ownScript = document.querySelector<HTMLScriptElement>('script[src*="/host/"]')?.src ?? '';
  const [, application = 'host', revision] = ADDRESS.exec(request) ?? ADDRESS.exec(ownScript) ?? [];
  try {
    if (error instanceof OutdatedPageError) return isOfThisPage(await readVersions('host')) ? 'unfit' : 'outdated';
    const now = await readVersions(application);
    return revision && now.revision !== revision ? 'outdated' : 'broken';
  } catch (failure) {
    return failure instanceof TypeError ? 'offline' : 'broken';
  }
}
