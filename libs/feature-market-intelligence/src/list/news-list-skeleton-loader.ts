import { Component, computed, input } from '@angular/core';
import { SkeletonComponent } from '@wv/design-system/skeleton';

/** The shapes of news cards that are on their way. */
@Component({
  selector: 'wv-news-list-skeleton-loader',
  imports: [SkeletonComponent],
  template: `
    @for (card of cards(); track card) {
      <div class="card">
        <div><wv-ion-skeleton class="short" /><wv-ion-skeleton class="short" /><wv-ion-skeleton class="circle" /></div>
        <wv-ion-skeleton />
        <wv-ion-skeleton class="second" />
        <div>
          @for (symbol of [1, 2, 3, 4]; track symbol) {
            <wv-ion-skeleton class="symbol" />
          }
          <wv-ion-skeleton class="tag" />
        </div>
      </div>
    }
  `,
  styleUrl: './news-list-skeleton-loader.css',
})
export class NewsListSkeletonLoaderComponent {
  readonly count = input.required<number>();
  protected readonly cards = computed(() => Array.from({ length: this.count() }, (_, at) => at));
}
