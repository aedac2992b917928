import { LANGUAGES } from '@wv/core/config';

export interface LocaleInfo {
  readonly localCode: string;
  readonly direction: 'ltr' | 'rtl';
}

/** The day comes first in English, too. */
export const DEFAULT_LOCALE_INFO: LocaleInfo = { localCode: 'en-GB', direction: 'ltr' };

export const LANGUAGE_LOCALE_MAP: Readonly<Record<string, LocaleInfo>> = {
  ...Object.fromEntries(LANGUAGES.map(({ code, iso, dir = 'ltr' }) => [code, { localCode: iso, direction: dir }])),
  en: DEFAULT_LOCALE_INFO,
};
