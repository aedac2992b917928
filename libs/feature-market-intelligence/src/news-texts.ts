import { inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import type { NewsTranslationsFetcher } from '@members-area/util-market-intelligence';
import { firstValueFrom } from 'rxjs';

/** For applications without news texts of their own: takes those that every page has. */
export function createNewsTextsFetcher(): NewsTranslationsFetcher {
  const texts = inject(TranslocoService);
  return async (language) => {
    await firstValueFrom(texts.load(language));
    const textOf = (key: string) => texts.translate<string>(key, {}, language);
    return {
      somethingWentWrong: textOf('market_intelligence_error_common_somethingWentWrongAlong'),
      newsAISummary: textOf('market_intelligence_news_aiSummary'),
      newsDone: textOf('market_intelligence_news_done'),
      seeTranslation: textOf('market_intelligence_news_seeTraslation'),
      readFullArticle: textOf('market_intelligence_news_readFullArticle'),
      readFullArticleInEnglish: textOf('market_intelligence_news_readFullArticleInEnglish'),
    };
  };
}
