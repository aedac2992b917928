import { Service, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { LANGUAGES, type Language, type LanguageCode } from '@wv/core/config';
import { injectOfferedLanguages, injectOpenInLanguage } from '@wv/domains/shared/data-access';
import { PreferredLanguageService } from '../profile/preferred-language.service';

/** Also knows the languages that a client can choose from. */
@Service()
export class LanguageService extends PreferredLanguageService {
  readonly supportedLanguages = injectOfferedLanguages(inject(TranslocoService).getActiveLang());
  /** The address is always that of the page that is open. */
  readonly navigateToLocalizedUrl: (code: LanguageCode, address?: string) => void = injectOpenInLanguage();

  getAllLanguages(): readonly Language[] {
    return LANGUAGES;
  }
}
