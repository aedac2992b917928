import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';

/** Stands at a list of money or rights, and says when something is missing from it. */
@Component({
  selector: 'wv-unreadable-note',
  imports: [TranslocoPipe],
  template: `
    @if (count(); as count) {
      <p role="status">{{ 'list_unreadable' | transloco: { count } }}</p>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
    p {
      padding: var(--spacing-lg) var(--note-inset, 0);
      color: var(--text-700);
      font: 400 var(--type-sm);
    }
  `,
})
export class UnreadableNoteComponent {
  /** `unreadable` of a `CountedList`. */
  readonly count = input.required<number | undefined>();
}
