import { Component, input } from '@angular/core';
import { SidebarHeaderComponent as PanelHeaderComponent } from '@wv/domains/shared/ui-features/sidebar';

/** The head of a panel page. */
@Component({
  selector: 'lp-sidebar-header',
  imports: [PanelHeaderComponent],
  template: '<wv-sidebar-header [title]="title()" />',
})
export class SidebarHeaderComponent {
  /** Already translated. */
  readonly title = input.required<string>();
}
