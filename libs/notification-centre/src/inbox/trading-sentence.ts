import { Component, computed, input } from '@angular/core';
import type { Notification } from './notification-records';
import { createTradingDescription } from './trading-description';

/** What happened on an account, with its result in colour. */
@Component({
  selector: 'app-trading-sentence',
  template: `
    @for (part of parts(); track $index) {
      @if (part.isValue) {
        <bdi [attr.data-tone]="part.tone" [textContent]="part.text"></bdi>
      } @else {
        <span [textContent]="part.text"></span>
      }
    } @empty {
      {{ notification().content.subtitle || notification().content.title }}
    }
  `,
  styles: `
    [data-tone] {
      white-space: nowrap; /* a line that ends with the minus would show a gain */
    }
    [data-tone='good'] {
      color: var(--price-positive);
    }
    [data-tone='bad'] {
      color: var(--price-negative);
    }
  `,
})
export class TradingSentenceComponent {
  readonly notification = input.required<Notification>();
  protected readonly parts = computed(() => {
    const body = this.notification().content.subtitleContent?.[0]?.body;
    return typeof body === 'object' ? createTradingDescription(body) : [];
  });
}
