import { Component, input, output } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';

/** Above the first few items of a kind: its name, and the way to all of them. */
@Component({
  selector: 'lp-marketplace-overview-list-header',
  imports: [ButtonComponent, TranslocoPipe],
  template: `
    <h2>{{ title() }}</h2>
    <button
      wvIonButton
      type="button"
      size="24"
      buttonHierarchy="linkColor"
      [attr.aria-label]="('marketplace_see_all' | transloco) + ': ' + title()"
      (click)="seeAllClicked.emit()"
    >
      {{ 'marketplace_see_all' | transloco }}
    </button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: space-between;
      margin-block-end: var(--spacing-lg);
    }
    h2 {
      font: 600 var(--type-md);
    }
  `,
})
export class MarketplaceOverviewListHeaderComponent {
  /** Already translated. */
  readonly title = input.required<string>();
  readonly seeAllClicked = output();
}
