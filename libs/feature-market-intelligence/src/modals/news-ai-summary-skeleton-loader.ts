import { Component } from '@angular/core';
import { SkeletonComponent } from '@wv/design-system/skeleton';

/** The shape of a summary that is on its way. */
@Component({
  selector: 'wv-news-ai-summary-skeleton-loader',
  imports: [SkeletonComponent],
  template: `
    @for (line of [1, 2, 3, 4, 5, 6, 7, 8]; track line) {
      <wv-ion-skeleton />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--spacing-md);
    }
    wv-ion-skeleton {
      block-size: 20px;
    }
    wv-ion-skeleton:last-child {
      inline-size: calc(100% * 5 / 12);
    }
  `,
})
export class NewsAISummarySkeletonLoaderComponent {}
