import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';

/** What else there is to know of a position, behind a press. */
@Component({
  selector: 'st-more-info-cta',
  imports: [TranslocoPipe],
  template: `
    <details>
      <summary>{{ 'position_more' | transloco }}</summary>
      <span class="num">#{{ id() }}</span>
    </details>
  `,
  styles: `
    details {
      color: var(--text-500);
      font: 400 var(--type-xs);
    }
    summary {
      cursor: pointer;
    }
  `,
})
export class MoreInfoComponent {
  readonly id = input.required<number>();
}
