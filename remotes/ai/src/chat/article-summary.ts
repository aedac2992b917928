import { Component, computed, inject, input } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { NewsModalService, NewsSummaryService } from '@members-area/feature-market-intelligence';
import { ButtonComponent } from '@wv/design-system/button';
import { SkeletonComponent } from '@wv/design-system/skeleton';
import type { Article } from '../data/exchange';
import { AiTranslationsService } from '../texts/ai-translations.service';

/** The latest news on the subject of an answer, in short. */
@Component({
  selector: 'ai-article-summary',
  imports: [ButtonComponent, SkeletonComponent],
  template: `
    <small>{{ texts().newsAISummary }}</small>
    <b dir="auto">{{ article().title }}</b>
    @if (summary.isLoading()) {
      <wv-ion-skeleton />
      <wv-ion-skeleton />
    } @else if (summary.error()) {
      <p>
        {{ texts().failedToLoad }}
        <button wvIonButton type="button" buttonHierarchy="linkColor" (click)="summary.reload()">{{ texts().tryAgain }}</button>
      </p>
    } @else {
      <p dir="auto">{{ text() }}</p>
    }
    <button wvIonButton type="button" buttonHierarchy="border" (click)="read()">{{ texts().readMore }}</button>
  `,
  styles: `
    :host {
      display: grid;
      justify-items: start;
      gap: var(--spacing-md);
      padding: var(--spacing-lg) var(--spacing-xl) var(--spacing-xl);
      border: 1px solid var(--borders-200);
      border-radius: var(--radius-2xl);
    }
    small,
    p {
      color: var(--text-500);
    }
    small {
      font: 400 var(--type-xs);
    }
    b {
      font-weight: var(--weight-semibold);
    }
    p {
      white-space: pre-line;
    }
    wv-ion-skeleton {
      inline-size: 100%;
    }
  `,
})
export class ArticleSummaryComponent {
  readonly article = input.required<Article>();

  protected readonly texts = inject(AiTranslationsService).translations;
  protected readonly summary = rxResource({
    params: this.article,
    stream: ({ params }) => this.summaries.getSummary(params, true),
  });
  protected readonly text = computed(() => {
    const { translation, original } = this.summary.hasValue() ? this.summary.value() : {};
    return (translation ?? original)?.summarizedContent;
  });
  private readonly summaries = inject(NewsSummaryService);
  private readonly modals = inject(NewsModalService);

  protected read(): void {
    void this.modals.openArticle(this.article().id, true);
  }
}
