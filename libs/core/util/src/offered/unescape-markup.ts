import { ESCAPES } from '../safe-doors';

/** Takes `escapeMarkup` back. */
export const unescapeMarkup = (markup: string): string =>
  Object.entries(ESCAPES).reduceRight((text, [sign, escape]) => text.replaceAll(escape, sign), markup);
