import { Component, input } from '@angular/core';
import { steadyRows } from '@wv/domains/shared/ui';
import type { Copy } from '@wv/social-trading/core/copies';
import { CopyCardComponent } from './copy-card';

/** The running copies. One that ends while a pointer is over them keeps its place, so that no press reaches the next. */
@Component({
  selector: 'st-copy-list',
  imports: [CopyCardComponent],
  template: `
    @for (each of rows(); track each.row.id) {
      <st-copy-card role="article" [copy]="each.row" [inert]="each.isGone" [attr.aria-label]="each.row.strategy.name" />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
    }
    [inert] {
      opacity: 0.4;
    }
    @media (width <= 64em) {
      st-copy-card + st-copy-card {
        border-block-start: 1px solid var(--borders-100);
      }
    }
    @media (width > 64em) {
      :host {
        gap: var(--spacing-lg);
        margin-block-start: var(--spacing-xl);
      }
    }
  `,
})
export class CopyListComponent {
  readonly copies = input.required<readonly Copy[]>();
  protected readonly rows = steadyRows(
    () => this.copies(),
    ({ id }) => id,
  );
}
