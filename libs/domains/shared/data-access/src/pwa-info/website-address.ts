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
  const address = outsideAddress(`${site}${language === DEFAULT_LANGUAGE ? '' : `/${language}`}${path}`);
  if (!address) return undefined;
  const page = new URL(address);
  for (const [name, value] of Object.entries(queryParams)) page.searchParams.set(name, value);
  return page.href;
}
