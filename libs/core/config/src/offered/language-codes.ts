import type { LanguageCode } from '../languages';

/** What the translation platform calls a language, where it differs from our code. */
export const LokaliseLanguageCodeMapping: Partial<Record<LanguageCode, string>> = {
  tw: 'zh_TW',
  ph: 'fil',
  cn: 'zh_CN',
};

/** What the charting library calls a language, where it differs from our code. */
export const ChartLibraryLanguageCodeMapping: Partial<Record<LanguageCode, string>> = {
  tw: 'zh_TW',
  nl: 'nl_NL',
  my: 'ms_MY',
  id: 'id_ID',
  hu: 'hu_HU',
  cn: 'zh',
};
