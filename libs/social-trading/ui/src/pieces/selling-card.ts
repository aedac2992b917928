import { Component, input, output } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { IconComponent } from './icon';

/** One of a few ways to begin, with what speaks for it. */
@Component({
  selector: 'common-selling-card',
  imports: [IconComponent, TranslocoPipe],
  template: `
    <button type="button" [attr.aria-pressed]="selected()" (click)="$event.stopPropagation(); click.emit()">
      <b><common-icon [iconClassName]="icon()" />{{ title() | transloco }}</b>
      <ul>
        @for (point of sellingPoints(); track point) {
          <li>{{ point | transloco }}</li>
        }
      </ul>
    </button>
  `,
  styles: `
    button {
      inline-size: 100%;
      padding: 14px var(--spacing-xl) var(--spacing-xl);
      border: 1px solid var(--borders-300);
      border-radius: var(--radius-2xl);
      text-align: start;
    }
    button[aria-pressed='true'] {
      border-color: var(--borders-brand);
      box-shadow: 0 0 0 1px var(--borders-brand);
    }
    b {
      display: flex;
      align-items: center;
      gap: var(--spacing-lg);
      margin-block-end: var(--spacing-md);
      font: 600 var(--type-md);
    }
    b::after {
      content: '';
      inline-size: 20px;
      block-size: 20px;
      margin-inline-start: auto;
      border: 1px solid var(--borders-400);
      border-radius: 50%;
    }
    [aria-pressed='true'] b::after {
      border: 6px solid var(--borders-brand);
    }
    ul {
      display: grid;
      gap: var(--spacing-xs);
      color: var(--text-700);
      font: 400 var(--type-sm);
    }
  `,
  host: { '[attr.title]': 'null' },
})
export class SellingCardComponent {
  /** A translation key, as each selling point. */
  readonly title = input.required<string>();
  readonly sellingPoints = input<readonly string[]>([]);
  readonly icon = input('');
  readonly selected = input(false);
  readonly click = output();
}
