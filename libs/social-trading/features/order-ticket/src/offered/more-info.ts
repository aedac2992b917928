import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { IconComponent } from '@wv/design-system/icon';

/** What else there is to know of a position, behind a press. */
@Component({
  selector: 'st-more-info-cta',
  imports: [IconComponent, TranslocoPipe],
  template: `
    <details>
      <summary>{{ 'position_more' | transloco }}<wv-ion-icon name="chevron-down" [size]="14" /></summary>
      <span class="num">#{{ id() }}</span>
    </details>
  `,
  styles: `
    details {
      color: var(--text-500);
      font: 400 var(--type-xs);
    }
    summary {
      display: flex;
      align-items: center;
      gap: var(--spacing-xs);
    }
    [open] wv-ion-icon {
      rotate: 180deg;
    }
  `,
})
export class MoreInfoComponent {
  readonly id = input.required<number>();
}
