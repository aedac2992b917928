import { Component, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { EmptyStateScreenComponent, ErrorStateComponent, keepFailure } from '@wv/domains/shared/ui';
import { BookmarksStateService } from '../data/bookmarks-state.service';
import { AiTranslationsService } from '../texts/ai-translations.service';
import { ExchangeComponent } from './exchange';

/** The answers that the client keeps. */
@Component({
  selector: 'ai-bookmarks',
  imports: [EmptyStateScreenComponent, ErrorStateComponent, ExchangeComponent, TranslocoPipe],
  template: `
    @for (exchange of bookmarks.bookmarks(); track exchange.id) {
      <ai-exchange isKept [exchange]="exchange" />
    } @empty {
      @if (shown() === 'failed') {
        <wv-error-state
          [message]="texts().failedToLoad"
          [isLoading]="bookmarks.phase() === 'loading'"
          (refresh)="bookmarks.load()"
        />
      } @else if (bookmarks.phase() === 'loaded') {
        <wv-empty-state-screen [message]="'ai.bookmarks_none' | transloco" />
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      align-content: start;
      gap: var(--spacing-4xl);
      padding: var(--spacing-lg) max(var(--gutter), (100% - 720px) / 2) var(--spacing-3xl);
      overflow: auto;
    }
  `,
})
export class BookmarksComponent {
  protected readonly bookmarks = inject(BookmarksStateService);
  protected readonly shown = keepFailure(this.bookmarks.phase);
  protected readonly texts = inject(AiTranslationsService).translations;
}
