import { Component, inject, input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { ModalComponent, ModalHeaderDirective } from '@wv/design-system/modal';
import { filter } from 'rxjs';
import { NewsArticleComponent } from '../article/news-article';
import { NewsModalService } from './news-modal.service';

/** An article over the page in view; it goes with that page. */
@Component({
  selector: 'wv-news-article-modal',
  imports: [ModalComponent, ModalHeaderDirective, NewsArticleComponent, TranslocoPipe],
  template: `
    <wv-ion-modal>
      <p wvIonModalHeader>{{ 'market_intelligence_news_article' | transloco }}</p>
      <wv-news-article [articleId]="articleId()" [isReutersNews]="isReutersNews()" />
    </wv-ion-modal>
  `,
})
export class ArticleModalComponent {
  readonly articleId = input.required<string>();
  readonly isReutersNews = input.required<boolean>();

  constructor() {
    const modals = inject(NewsModalService);
    inject(Router)
      .events.pipe(
        filter((event) => event instanceof NavigationStart),
        takeUntilDestroyed(),
      )
      .subscribe(() => void modals.closeModal());
  }
}
