import { Component, computed, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import type { NewsItem } from '@members-area/data-access-market-intelligence';
import { BadgeComponent } from '@wv/design-system/badge';
import { lightFormat } from 'date-fns';

/** When an item was published, on the reader's own clock, and how long it takes to read. */
@Component({
  selector: 'wv-news-publication',
  imports: [BadgeComponent, TranslocoPipe],
  template: `
    <time class="num" [attr.datetime]="item().publishedAt">
      <span>{{ moment().day }}</span> <span>{{ moment().time }}</span>
    </time>
    @if (item().readingTimeMins; as minutes) {
      <wv-ion-badge [size]="20" tone="quiet">{{ 'market_intelligence_minutesRead' | transloco: { minutes } }}</wv-ion-badge>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: var(--spacing-md);
      color: var(--text-500);
      font: 400 var(--type-xs);
    }
    span + span {
      margin-inline-start: var(--spacing-xs);
    }
  `,
})
export class NewsPublicationComponent {
  readonly item = input.required<Pick<NewsItem, 'publishedAt' | 'readingTimeMins'>>();
  protected readonly moment = computed(() => {
    const date = new Date(this.item().publishedAt);
    return { day: lightFormat(date, 'dd/MM/yyyy'), time: lightFormat(date, 'HH:mm') };
  });
}
