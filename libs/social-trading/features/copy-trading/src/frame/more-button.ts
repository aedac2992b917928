import { Component, type Signal, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';

interface Pages {
  items: Signal<readonly unknown[]>;
  hasMore: Signal<boolean>;
  isLoadingMore: Signal<boolean>;
  loadNextPage(): void;
}

/** Below a list that comes page by page: brings the next one, while there is one. */
@Component({
  selector: 'st-more-button',
  imports: [ButtonComponent, TranslocoPipe],
  template: `
    @if (pages().items().length && pages().hasMore()) {
      <button
        wvIonButton
        type="button"
        buttonHierarchy="border"
        size="40"
        data-sent
        [loading]="pages().isLoadingMore()"
        (click)="pages().loadNextPage()"
      >
        {{ text() | transloco }}
      </button>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
    button {
      display: flex;
      margin: var(--spacing-2xl) auto var(--spacing-xxs);
    }
  `,
})
export class MoreButtonComponent {
  readonly pages = input.required<Pages>();
  readonly text = input.required<string>();
}
