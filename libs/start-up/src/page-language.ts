import { LANGUAGES, type LanguageCode } from '@wv/core/config';

/** Every address starts with its language, as in "/ar/member/login"; English has no such segment. */
export function pageLanguage(address = document.baseURI): LanguageCode {
  const [, segment] = new URL(address).pathname.split('/');
  return LANGUAGES.find(({ code }) => code === segment)?.code ?? 'en';
}

/** The same page in another language. */
export function addressIn(
  language: LanguageCode,
  { pathname, search }: Pick<Location, 'pathname' | 'search'> = location,
): string {
  const current = pageLanguage(`${location.origin}${pathname}`);
  const path = current === 'en' ? pathname : pathname.slice(current.length + 1) || '/';
  return `${language === 'en' ? '' : `/${language}`}${path}${search}`;
}
