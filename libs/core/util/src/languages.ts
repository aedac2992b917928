import { LANGUAGES } from '@wv/core/config';

export const getLanguagesByIsoCodes = (codes: readonly string[]) => LANGUAGES.filter(({ iso }) => codes.includes(iso));

export const isValidIsoLanguage = (code: string): boolean => LANGUAGES.some(({ iso }) => iso === code);
