import { Component, computed, inject, input } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { NewsFacade, type NewsItem } from '@members-area/data-access-market-intelligence';
import { isNotFound } from '@wv/core/data-access';
import type { LanguageCode } from '@wv/core/config';
import { BreakpointsService } from '@wv/design-system/breakpoints';
import { BrandFeature } from '@wv/domains/shared/config';
import { BrandConfigService } from '@wv/domains/shared/data-access';
import { EmptyStateScreenComponent, ErrorStateComponent } from '@wv/domains/shared/ui';
import { NewsLinksService } from '../modals/news-links.service';
import { NewsModalService } from '../modals/news-modal.service';
import { ForceNewsContentLtrDirective } from './force-news-content-ltr.directive';
import { NewsDescriptionComponent } from './news-description';
import { NewsDetailsSkeletonLoaderComponent } from './news-details-skeleton-loader';
import { NewsIconButtonComponent } from './news-icon-button';
import { NewsLabelComponent } from './news-label';
import { NewsMediaComponent } from './news-media';
import { NewsPublicationComponent } from './news-publication';
import { NewsSymbolsComponent } from './news-symbols';
import { SentimentTagComponent } from './sentiment-tag';

/** One news item, whole: an article of the agency or an analysis of the broker. */
@Component({
  selector: 'wv-news-article',
  imports: [
    EmptyStateScreenComponent,
    ErrorStateComponent,
    ForceNewsContentLtrDirective,
    NewsDescriptionComponent,
    NewsDetailsSkeletonLoaderComponent,
    NewsIconButtonComponent,
    NewsLabelComponent,
    NewsMediaComponent,
    NewsPublicationComponent,
    NewsSymbolsComponent,
    SentimentTagComponent,
    TranslocoPipe,
  ],
  templateUrl: './news-article.html',
  styleUrl: './news-article.css',
})
export class NewsArticleComponent {
  readonly articleId = input.required<string>();
  readonly isReutersNews = input.required<boolean>();
  private readonly facade = inject(NewsFacade);
  private readonly modals = inject(NewsModalService);
  private readonly links = inject(NewsLinksService);
  private readonly texts = inject(TranslocoService);

  protected readonly isMobile = inject(BreakpointsService).isMobile;
  private readonly brand = inject(BrandConfigService);
  protected readonly isShareNewsFeatureEnabledForABrand = this.brand.isFeatureEnabled(BrandFeature.ShareNews);
  protected readonly hasSummaries = this.brand.isFeatureEnabled(BrandFeature.InsightsAIOverview);
  protected readonly details = rxResource({
    params: () => ({ id: this.articleId(), isReutersNews: this.isReutersNews() }),
    stream: ({ params: { id, isReutersNews } }) =>
      this.facade.getNewsDetails(id, isReutersNews, this.texts.getActiveLang() as LanguageCode),
  });
  protected readonly isGone = computed(() => isNotFound(this.details.error()));

  protected showAISummaryModal(event: Event, item: NewsItem): void {
    event.stopPropagation();
    void this.modals.openAISummary({ item, isReutersNews: this.isReutersNews() });
  }

  protected openShareLinkModal(): void {
    void this.modals.openShareLink(this.links.linkTo(this.articleId(), this.isReutersNews()));
  }
}
