import { LANGUAGES } from '@wv/core/config';
import { getAssetsPath } from './assets-path';

export const getLanguagesByIsoCodes = (codes: readonly string[]) => LANGUAGES.filter(({ iso }) => codes.includes(iso));

/** The address of the picture that stands for a language. */
export const flagOf = ({ code, iconCode = code }: { code: string; iconCode?: string }): string =>
  getAssetsPath(`flags/${iconCode.toUpperCase()}.svg`, 'host');
