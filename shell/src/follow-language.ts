import { LANGUAGES, type LanguageCode } from '@wv/core/config';
import { injectOfferedLanguages } from '@wv/domains/shared/data-access';
import { addressIn, isEnglishChosen, pageLanguage } from '@wv/start-up';

/** The first of the device's languages that the product knows. */
export const languageOfDevice = (tags = navigator.languages): LanguageCode | undefined =>
  tags.flatMap((tag) => LANGUAGES.find(({ iso }) => [tag.toLowerCase(), tag.split('-')[0]].includes(iso))?.code ?? [])[0];

/**
 * An address that names no language is the English one. It leads on to the language that somebody reads elsewhere, unless they
 * have chosen English in this tab. Needs an injection context.
 */
export function followLanguage(wish: string | null | undefined): void {
  const language = injectOfferedLanguages('en')().find(({ code }) => code === wish)?.code;
  if (!language || language === 'en' || pageLanguage() !== 'en' || isEnglishChosen()) return;
  location.replace(addressIn(language));
}
