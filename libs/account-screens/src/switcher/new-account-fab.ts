import { Component, signal } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { PANEL_PATHS } from '@wv/core/config';
import { IconComponent } from '@wv/design-system/icon';
import { PanelPageDirective } from '@wv/domains/shared/ui-features/sidebar';

/** Leads to a new account, demo or real. While its menu is open, a press beside it only closes the menu. */
@Component({
  selector: 'app-new-account-fab',
  imports: [IconComponent, PanelPageDirective, TranslocoPipe],
  template: `
    @if (isNewAccountMenuOpen()) {
      <div class="backdrop" animate.enter="appearing" animate.leave="leaving" (click)="toggleListOpen()"></div>
      <ul id="new-account-kinds" animate.enter="appearing" animate.leave="leaving">
        @for (wizard of wizards; track wizard.text) {
          <li>
            <button type="button" [wvPanelPage]="wizard.page" (click)="toggleListOpen()">{{ wizard.text | transloco }}</button>
          </li>
        }
      </ul>
    }
    <button
      type="button"
      class="opener"
      aria-controls="new-account-kinds"
      [attr.aria-expanded]="isNewAccountMenuOpen()"
      (click)="toggleListOpen()"
    >
      <wv-ion-icon name="plus" />
      <span>{{ 'view_account_info_newAccount' | transloco }}</span>
    </button>
  `,
  styleUrl: './new-account-fab.css',
  host: { '(keydown.escape)': 'close($event)' },
})
export class NewAccountFabComponent {
  private readonly isOpen = signal(false);
  readonly isNewAccountMenuOpen = this.isOpen.asReadonly();
  protected readonly wizards = [
    { text: 'view_account_info_realAccount', page: PANEL_PATHS.createRealAccount },
    { text: 'view_account_info_demoAccount', page: PANEL_PATHS.createDemoAccount },
  ];

  toggleListOpen(): void {
    this.isOpen.update((isOpen) => !isOpen);
  }

  /** One Escape closes one layer: the panel stays. */
  protected close(event: Event): void {
    if (!this.isOpen()) return;
    event.stopPropagation();
    this.isOpen.set(false);
  }
}
