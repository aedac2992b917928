import { LANGUAGES, type LanguageCode } from '@wv/core/config';

export interface LanguageOption {
  readonly label: string;
  readonly value: LanguageCode;
  /** Classes of the flag. */
  readonly icon: string;
}

/** What this library calls some languages otherwise than the rest of the product. */
const labels: Partial<Record<LanguageCode, string>> = {
  cz: 'Čeština',
  nl: 'Nederlands',
  hu: 'magyar',
  id: 'Bahasa Indonesia',
  my: 'Bahasa Melayu',
  uz: 'Oʻzbekcha',
  vn: 'Việt',
};

const order = 'en es it de ru cn tw ar bn cz nl ph fr el hi hu id jp kr my pl pt si se th tr ur uz vn'.split(' ');

/** The languages that copy trading speaks, by their code. */
export const LanguageList = Object.fromEntries(
  order.flatMap((code) =>
    LANGUAGES.filter((language) => language.code === code).map(({ code: value, title, iconCode = code }) => [
      code,
      { label: labels[value] ?? title, value, icon: `fi fi-${iconCode}` },
    ]),
  ),
) as Readonly<Record<Exclude<LanguageCode, 'mn'>, LanguageOption>>;

/** The languages of competitions, by their English names. */
export const CompetitionLanguages: Readonly<Record<string, LanguageCode>> = {
  english: 'en',
  spanish: 'es',
  italian: 'it',
  german: 'de',
  russian: 'ru',
  arabic: 'ar',
  bengali: 'bn',
  czech: 'cz',
  chineseSimplified: 'cn',
  chineseTraditional: 'tw',
  dutch: 'nl',
  filipino: 'ph',
  french: 'fr',
  greek: 'el',
  hindi: 'hi',
  hungarian: 'hu',
  indonesian: 'id',
  korean: 'kr',
  malay: 'my',
  polish: 'pl',
  portuguese: 'pt',
  sinhala: 'si',
  swedish: 'se',
  thai: 'th',
  turkish: 'tr',
  urdu: 'ur',
  vietnamese: 'vn',
};
