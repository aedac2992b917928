import { LANGUAGES } from '@wv/core/config';

export const isValidIsoLanguage = (code: string): boolean => LANGUAGES.some(({ iso }) => iso === code);
