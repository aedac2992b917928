import { Service, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { NewsApiService, type NewsItem, type NewsSummary } from '@members-area/data-access-market-intelligence';
import { IsoLanguageCode, type LanguageCode } from '@wv/core/config';
import { type Observable, map } from 'rxjs';

export interface SummaryForms {
  /** In the article's own language. */
  original?: NewsSummary;
  /** In the reader's language, where that is another one. */
  translation?: NewsSummary;
}

/** The summaries of a news item that its reader may want. */
@Service({ autoProvided: false })
export class NewsSummaryService {
  private readonly api = inject(NewsApiService);
  private readonly texts = inject(TranslocoService);

  getSummary({ id, language }: Pick<NewsItem, 'id' | 'language'>, isReutersNews: boolean): Observable<SummaryForms> {
    const answer = isReutersNews ? this.api.getReutersNewsPostAISummary(id) : this.api.getWVNewsPostAISummary(id);
    const own = IsoLanguageCode[this.texts.getActiveLang() as LanguageCode];
    return answer.pipe(
      map((summaries) => ({
        original: summaries.find((summary) => summary.language === language),
        translation: summaries.find((summary) => summary.language === own && own !== language),
      })),
    );
  }
}
