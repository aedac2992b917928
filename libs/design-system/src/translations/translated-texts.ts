import { type Provider, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { type UIComponentsTranslations, defaultTranslations, provideUIComponentsTranslations } from './translations';

/** The controls' texts in the user's language, under keys such as "controls_apply". */
export function provideTranslatedControls(): Provider {
  return provideUIComponentsTranslations(() => {
    const texts = inject(TranslocoService);
    const entries = Object.keys(defaultTranslations).map((key) => [key, texts.selectTranslate(`controls_${key}`)]);
    return Object.fromEntries(entries) as UIComponentsTranslations;
  });
}
