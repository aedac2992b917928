import { LANGUAGES, type LanguageCode } from '@wv/core/config';
import { injectOfferedLanguages } from '@wv/domains/shared/data-access';
import { addressIn, pageLanguage } from '@wv/start-up';

const KEY = 'languageFollowed';

/** The first of the device's languages that the product knows. */
export const languageOfDevice = (tags = navigator.languages): LanguageCode | undefined =>
  tags.flatMap((tag) => LANGUAGES.find(({ iso }) => [tag.toLowerCase(), tag.split('-')[0]].includes(iso))?.code ?? [])[0];

/**
 * An address that names no language is the English one. It leads on to the language that somebody reads elsewhere, but only once
 * in each tab: whoever then chooses English stays with it. Needs an injection context.
 */
export function followLanguage(wish: string | null | undefined): void {
  const language = injectOfferedLanguages('en')().find(({ code }) => code === wish)?.code;
  if (!language || language === 'en' || pageLanguage() !== 'en' || sessionStorage.getItem(KEY)) return;
  sessionStorage.setItem(KEY, 'true');
  location.replace(addressIn(language));
}
