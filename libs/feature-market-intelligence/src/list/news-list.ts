import { Component, inject, input } from '@angular/core';
import { Router, RouterLink } from '@angular/router';
import type { NewsItem } from '@members-area/data-access-market-intelligence';
import { PartDirective } from '@wv/design-system/part';
import { BrandFeature } from '@wv/domains/shared/config';
import { BrandConfigService } from '@wv/domains/shared/data-access';
import { ForceNewsContentLtrDirective } from '../article/force-news-content-ltr.directive';
import { NewsIconButtonComponent } from '../article/news-icon-button';
import { NewsPublicationComponent } from '../article/news-publication';
import { NewsSymbolsComponent } from '../article/news-symbols';
import { SentimentTagComponent } from '../article/sentiment-tag';
import { NewsModalService } from '../modals/news-modal.service';

/** News items as cards. One opens under the page's own address, with its id as the parameter "article". */
@Component({
  selector: 'wv-news-list',
  imports: [
    ForceNewsContentLtrDirective,
    NewsIconButtonComponent,
    NewsPublicationComponent,
    NewsSymbolsComponent,
    PartDirective,
    RouterLink,
    SentimentTagComponent,
  ],
  templateUrl: './news-list.html',
  styleUrl: './news-list.css',
})
export class NewsListComponent {
  readonly isReutersNews = input.required<boolean>();
  readonly newsList = input.required<readonly NewsItem[]>();
  /** The id of the item that is open beside the list. */
  readonly openArticle = input<string>();
  protected readonly hasSummaries = inject(BrandConfigService).isFeatureEnabled(BrandFeature.InsightsAIOverview);
  private readonly modals = inject(NewsModalService);
  private readonly router = inject(Router);

  protected showAISummary(item: NewsItem): void {
    void this.modals.openAISummary({
      item,
      isReutersNews: this.isReutersNews(),
      readFullArticleCallback: () =>
        void this.router.navigate([], { queryParams: { article: item.id }, queryParamsHandling: 'merge' }),
    });
  }
}
