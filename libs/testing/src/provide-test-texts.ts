import { type EnvironmentProviders, importProvidersFrom } from '@angular/core';
import { TranslocoTestingModule } from '@jsverse/transloco';

/** The texts that a test reads: the library's own en.json, or a few of them. A text that is missing shows its key. */
export const provideTestTexts = (texts: Record<string, string> = {}, language = 'en'): EnvironmentProviders =>
  importProvidersFrom(
    TranslocoTestingModule.forRoot({
      langs: { [language]: texts },
      translocoConfig: {
        availableLangs: [language],
        defaultLang: language,
        missingHandler: { logMissingKey: false },
      },
      preloadLangs: true,
    }),
  );
