import { Component } from '@angular/core';
import { SkeletonComponent } from '@wv/design-system/skeleton';

/** The shape of an article that is on its way. */
@Component({
  selector: 'wv-news-details-skeleton-loader',
  imports: [SkeletonComponent],
  template: `
    <div class="row"><wv-ion-skeleton style="inline-size: 6rem" /><wv-ion-skeleton class="circle" /></div>
    <div class="row"><wv-ion-skeleton style="inline-size: 11rem" /><wv-ion-skeleton style="inline-size: 5rem" /></div>
    <wv-ion-skeleton />
    <wv-ion-skeleton class="media" />
    <div class="markets">
      @for (circle of [1, 2, 3, 4]; track circle) {
        <wv-ion-skeleton class="symbol" />
      }
      <wv-ion-skeleton style="inline-size: 4rem" />
    </div>
    @for (line of [1, 2, 3, 4, 5, 6, 7]; track line) {
      <wv-ion-skeleton class="line" />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--spacing-xl);
    }
    .row,
    .markets {
      display: flex;
      align-items: center;
      gap: var(--spacing-md);
    }
    .row {
      justify-content: space-between;
    }
    .circle {
      inline-size: 2rem;
      block-size: 2rem;
    }
    .symbol {
      inline-size: 1.5rem;
      block-size: 1.5rem;
    }
    .media {
      --skeleton-border-radius: var(--radius-2xl);
      block-size: 13rem;
    }
    @media (width > 64em) {
      .media {
        block-size: 20rem;
      }
      .line:nth-last-child(-n + 4) {
        display: none;
      }
    }
  `,
})
export class NewsDetailsSkeletonLoaderComponent {}
