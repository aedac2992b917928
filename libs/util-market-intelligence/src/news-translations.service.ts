import { InjectionToken, type Provider, Service, computed, inject, resource } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslocoService } from '@jsverse/transloco';
import type { LanguageCode } from '@wv/core/config';

/** The texts of the news screens that the application around them brings. */
export interface NewsTranslations {
  somethingWentWrong: string;
  newsAISummary: string;
  newsDone: string;
  seeTranslation: string;
  readFullArticle: string;
  readFullArticleInEnglish: string;
}

export type NewsTranslationsFetcher = (language: LanguageCode) => Promise<NewsTranslations>;

const FETCHER = new InjectionToken<NewsTranslationsFetcher>('News texts');

export const provideNewsTranslationsFetcher = (useFactory: () => NewsTranslationsFetcher): Provider => ({
  provide: FETCHER,
  useFactory,
});

/** The news texts in the language of the page. Each feature application that shows news provides its own. */
@Service({ autoProvided: false })
export class NewsTranslationsService {
  private readonly texts = inject(TranslocoService);
  private readonly fetch = inject(FETCHER);
  private readonly file = resource({
    params: toSignal(this.texts.langChanges$, { initialValue: this.texts.getActiveLang() }),
    loader: ({ params }) => this.fetch(params as LanguageCode),
  });

  /** Undefined until they are there. */
  readonly translations = computed(() => (this.file.hasValue() ? this.file.value() : undefined));
}
