import { Service, inject } from '@angular/core';
import type { NewsItem } from '@members-area/data-access-market-intelligence';
import { DialogService } from '@wv/design-system/dialog';

export interface SummaryRequest {
  item: Pick<NewsItem, 'id' | 'language'>;
  isReutersNews: boolean;
  /** Offers the whole article below its summary. */
  readFullArticleCallback?: () => void;
}

/** Opens and closes the dialogs of the news, inside the application that provides it. */
@Service({ autoProvided: false })
export class NewsModalService {
  private readonly dialogs = inject(DialogService);

  /** An article over the page in view. */
  async openArticle(articleId: string, isReutersNews: boolean): Promise<void> {
    const { ArticleModalComponent } = await import('./article-modal');
    await this.dialogs.openDialog(ArticleModalComponent, { articleId, isReutersNews });
  }

  async openAISummary(request: SummaryRequest): Promise<void> {
    const { AISummaryModalComponent } = await import('./ai-summary-modal');
    await this.dialogs.openDialog(AISummaryModalComponent, { ...request });
  }

  async openShareLink(articleLink: string): Promise<void> {
    const { ShareLinkModalComponent } = await import('./share-link-modal');
    await this.dialogs.openDialog(ShareLinkModalComponent, { articleLink });
  }

  async closeModal(): Promise<void> {
    await this.dialogs.close();
  }
}
