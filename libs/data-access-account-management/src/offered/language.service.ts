import { Service, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { LANGUAGES, type Language } from '@wv/core/config';
import { injectOfferedLanguages } from '@wv/domains/shared/data-access';
import { PreferredLanguageService } from '../profile/preferred-language.service';

/** Also knows the languages that a client can choose from. */
@Service()
export class LanguageService extends PreferredLanguageService {
  readonly supportedLanguages = injectOfferedLanguages(inject(TranslocoService).getActiveLang());

  getAllLanguages(): readonly Language[] {
    return LANGUAGES;
  }
}
