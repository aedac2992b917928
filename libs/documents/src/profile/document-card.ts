import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { BadgeComponent, type BadgeTone } from '@wv/design-system/badge';
import { DatePipe } from '@wv/domains/shared/ui';

export interface DocumentState {
  /** The key of its text. */
  text: string;
  tone?: BadgeTone;
}

/** A document that the broker has, and what has become of it. */
@Component({
  selector: 'app-document-card',
  imports: [BadgeComponent, DatePipe, TranslocoPipe],
  template: `
    <small>{{ kind() }}</small>
    <strong>
      <bdi>{{ fileName() }}</bdi>
    </strong>
    @if (state(); as state) {
      <wv-ion-badge shape="rectangle" [size]="20" [tone]="state.tone">{{ state.text | transloco }}</wv-ion-badge>
    }
    <time class="num">{{ date() | date: 'dd/MM/yyyy HH:mm' }}</time>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: 1fr auto;
      align-items: center;
      gap: var(--spacing-xxs) var(--spacing-md);
      padding: var(--spacing-lg);
      border-radius: var(--radius-lg);
      background: var(--background-100);
    }
    small,
    time {
      grid-column: 1 / -1;
      color: var(--text-500);
      font: 400 var(--type-xs);
    }
    time {
      justify-self: start;
    }
    strong {
      overflow-wrap: anywhere;
      font: 500 var(--type-sm);
    }
  `,
})
export class DocumentCardComponent {
  readonly kind = input.required<string>();
  readonly fileName = input.required<string>();
  readonly state = input<DocumentState>();
  readonly date = input<string | number | Date | null>();
}
