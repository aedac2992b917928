import { Component, computed, inject, input, signal } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { NewsTranslationsService } from '@members-area/util-market-intelligence';
import { ButtonComponent } from '@wv/design-system/button';
import { ModalComponent, ModalHeaderDirective } from '@wv/design-system/modal';
import { ErrorStateComponent } from '@wv/domains/shared/ui';
import { ForceNewsContentLtrDirective } from '../article/force-news-content-ltr.directive';
import { NewsAISummarySkeletonLoaderComponent } from './news-ai-summary-skeleton-loader';
import { NewsModalService, type SummaryRequest } from './news-modal.service';
import { NewsSummaryService } from './news-summary.service';

/** An AI summary of a news item, in the reader's language if there is one. */
@Component({
  selector: 'wv-news-ai-summary-modal',
  imports: [
    ButtonComponent,
    ErrorStateComponent,
    ForceNewsContentLtrDirective,
    ModalComponent,
    ModalHeaderDirective,
    NewsAISummarySkeletonLoaderComponent,
    TranslocoPipe,
  ],
  templateUrl: './ai-summary-modal.html',
  styleUrl: './ai-summary-modal.css',
})
export class AISummaryModalComponent {
  readonly item = input.required<SummaryRequest['item']>();
  readonly isReutersNews = input.required<boolean>();
  readonly readFullArticleCallback = input<SummaryRequest['readFullArticleCallback']>();
  private readonly summaries = inject(NewsSummaryService);
  private readonly modals = inject(NewsModalService);
  private readonly isEnglishPage = inject(TranslocoService).getActiveLang() === 'en';
  private readonly forms = rxResource({
    params: () => ({ item: this.item(), isReutersNews: this.isReutersNews() }),
    stream: ({ params }) => this.summaries.getSummary(params.item, params.isReutersNews),
    defaultValue: {},
  });

  protected readonly translations = inject(NewsTranslationsService).translations;
  protected readonly isLoading = this.forms.isLoading;
  protected readonly hasError = computed(() => !!this.forms.error());
  protected readonly isOriginalContentShown = signal(false);
  protected readonly hasBothForms = computed(() => {
    const { original, translation } = this.known();
    return !!original && !!translation;
  });
  protected readonly summary = computed(() => {
    const { original, translation } = this.known();
    return this.isOriginalContentShown() ? original : (translation ?? original);
  });
  protected readonly summarizedContent = computed(() => this.summary()?.summarizedContent ?? '');
  protected readonly doneLabel = computed(() =>
    this.summarizedContent() && !this.isLoading() && !this.readFullArticleCallback() ? this.translations()?.newsDone : '',
  );
  protected readonly isForeign = computed(() => this.item().language === 'en' && !this.isEnglishPage);

  protected toggleOriginalContent(): void {
    this.isOriginalContentShown.update((isShown) => !isShown);
  }

  protected handleRefresh(): void {
    this.forms.reload();
  }

  protected async readFullArticle(): Promise<void> {
    await this.modals.closeModal();
    this.readFullArticleCallback()?.();
  }

  private known() {
    return this.hasError() ? {} : this.forms.value();
  }
}
