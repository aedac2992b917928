import { type Signal, computed, inject } from '@angular/core';
import { LANGUAGES, type Language, translatedLanguages } from '@wv/core/config';
import { BRAND_LANGUAGES, DOMAIN_LANGUAGES } from '@wv/domains/shared/config';
import { PwaInfoStore } from './pwa-info.store';

/**
 * The languages to choose from: those that have texts, that this web domain speaks, and, once the gateway has answered, that
 * it and the brand speak. The language in use is always among them.
 */
export function injectOfferedLanguages(current: string, host = location.hostname): Signal<readonly Language[]> {
  const info = inject(PwaInfoStore);
  const ofDomain = Object.entries(DOMAIN_LANGUAGES).find(([domain]) => domain && host.endsWith(domain))?.[1];
  const here = LANGUAGES.filter(({ code }) => translatedLanguages.includes(code) && (ofDomain?.includes(code) ?? true));
  return computed(() => {
    const brand = info.brandName();
    const isSpoken = (language: Language) =>
      !brand || (info.languages().includes(language) && (BRAND_LANGUAGES[brand]?.includes(language.code) ?? true));
    return here.filter((language) => language.code === current || isSpoken(language));
  });
}
