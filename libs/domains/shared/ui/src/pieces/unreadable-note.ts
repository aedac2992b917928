import { Component, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { PANEL_PATHS } from '@wv/core/config';

/** Stands at a list of money or rights, and says when something is missing from it. */
@Component({
  selector: 'wv-unreadable-note',
  imports: [RouterLink, TranslocoPipe],
  template: `
    @if (count(); as count) {
      <p role="status">
        {{ 'list_unreadable' | transloco: { count } }}
        <a [routerLink]="support">{{ 'profileNav_support' | transloco }}</a>
      </p>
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
    a {
      color: var(--text-brand);
      font-weight: 600;
    }
  `,
})
export class UnreadableNoteComponent {
  /** `unreadable` of a `CountedList`. */
  readonly count = input.required<number | undefined>();
  protected readonly support = `/${PANEL_PATHS.support}`;
}
