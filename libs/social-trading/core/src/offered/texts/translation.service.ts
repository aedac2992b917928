import { DOCUMENT, Service, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import type { LanguageCode } from '@wv/core/config';
import { injectOfferedLanguages } from '@wv/domains/shared/data-access';
import { ST_ENVIRONMENT } from '@wv/social-trading/core/gateway';
import { openInLanguage } from '@wv/start-up';
import { type Observable, map, of } from 'rxjs';

/** What a text has in its {{ gaps }}. */
export type TextValues = Readonly<Record<string, unknown>>;

/** Where others need a standard code. */
export const LanguageCodeMapping: Readonly<Record<string, string>> = { jp: 'ja' };

/** The product's texts, and in those of others the names that they leave out. */
@Service()
export class StTranslationService {
  private readonly texts = inject(TranslocoService);
  private readonly environment = inject(ST_ENVIRONMENT);
  private readonly location = inject(DOCUMENT).location;
  private readonly languages = injectOfferedLanguages(this.texts.getActiveLang());

  get currentLang(): string {
    const language = this.texts.getActiveLang();
    return LanguageCodeMapping[language] ?? language;
  }

  /** The page has come with its texts, so there is nothing to wait for. */
  initialize(): Observable<string> {
    return of(this.texts.getActiveLang());
  }
  getLanguageChanges$(): Observable<{ lang: string }> {
    return this.texts.langChanges$.pipe(map((lang) => ({ lang })));
  }

  /** Leads to the same page in that language, or in English if it has no texts. Returns the language that it is. */
  setLanguage(language: string): Observable<string> {
    const found: LanguageCode = this.languages().find(({ code }) => code === language)?.code ?? 'en';
    if (found !== this.texts.getActiveLang()) openInLanguage(found, this.location);
    return of(found);
  }
  setLanguage$(language: string): Observable<string> {
    return this.setLanguage(language);
  }

  translate(key: string | null | undefined, params: TextValues = {}, isRaw = false): string {
    if (!key || isRaw) return key ?? '';
    const { keys } = this.environment.translation;
    const own = { company: keys.company, copyCryptoCFDStrategyLink: this.cryptoAddress() };
    return this.texts.translate(key, { ...params, ...own });
  }

  private cryptoAddress(): string {
    const { base, cryptoFinal } = this.environment.externalApiConfig.membersArea;
    return `https://${base.replace('{{domain}}', this.location.host)}${cryptoFinal}`;
  }
}
