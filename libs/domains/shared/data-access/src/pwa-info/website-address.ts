import { outsideAddress } from '@wv/core/util';
import { DEFAULT_LANGUAGE } from '@wv/domains/shared/config';

/**
 * A page of the brand's public web site, which has every language but English below its code.
 * @param site Its base address, without a slash at the end.
 * @param path Begins with "/".
 */
export function websiteAddress(
  site: string | null,
  language: string,
  path: string,
  queryParams: Record<string, string> = {},
): string | undefined {
  const address = `${site}${language === DEFAULT_LANGUAGE ? '' : `/${language}`}${path}`;
  // The site may share its origin with the application, on a developer's machine without https.
  const safe = site === location.origin ? address : outsideAddress(address);
  if (!safe) return undefined;
  const page = new URL(safe);
  for (const [name, value] of Object.entries(queryParams)) page.searchParams.set(name, value);
  return page.href;
}
