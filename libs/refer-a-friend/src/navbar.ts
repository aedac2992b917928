import { Component, input, output } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { TabButtonComponent } from '@wv/design-system/tab-button';

/** The tabs of the page. It only reports a press. */
@Component({
  selector: 'raf-navbar',
  imports: [TabButtonComponent, TranslocoPipe],
  template: `
    <nav [attr.aria-label]="'raf_referAFriend' | transloco">
      @for (item of items(); track item) {
        <button
          wvIonTabButton
          type="button"
          visual="underline"
          size="40"
          [active]="item === activeItem()"
          (click)="itemClick.emit(item)"
        >
          {{ item.label | transloco }}
        </button>
      }
    </nav>
  `,
  styles: `
    nav {
      display: flex;
      gap: var(--spacing-2xl);
      padding-inline: var(--spacing-xl);
      border-block-end: 1px solid var(--borders-200);
    }
  `,
})
export class NavbarComponent<Item extends { label: string }> {
  readonly items = input<readonly Item[]>([]);
  readonly activeItem = input<Item>();
  readonly itemClick = output<Item>();
}
