import { Component, inject, input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { ModalComponent } from '@wv/design-system/modal';
import { filter } from 'rxjs';
import { NewsArticleComponent } from '../article/news-article';
import { NewsModalService } from './news-modal.service';

/** An article over the page in view; it goes with that page. */
@Component({
  selector: 'wv-news-article-modal',
  imports: [ModalComponent, NewsArticleComponent],
  template: `
    <wv-ion-modal alwaysShowCloseButton>
      <wv-news-article [articleId]="articleId()" [isReutersNews]="isReutersNews()" />
    </wv-ion-modal>
  `,
  styles: `
    wv-news-article {
      padding-inline-end: 32px; /* beside the cross */
    }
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
