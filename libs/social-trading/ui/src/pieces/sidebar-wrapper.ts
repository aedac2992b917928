import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { PANEL_PARTS } from '@wv/domains/shared/ui-features/sidebar';

/** The frame of a page in the side panel: its title, the way back and the cross above what stands inside. */
@Component({
  selector: 'common-sidebar-wrapper',
  imports: [...PANEL_PARTS, TranslocoPipe],
  template: `
    <ion-header><wv-sidebar-header [title]="title() ? (title() | transloco) : undefined" /></ion-header>
    <ion-content><ng-content /></ion-content>
  `,
  styles: ':host { display: contents; }',
  host: { '[attr.title]': 'null', '[attr.id]': 'id() || null' },
})
export class SidebarWrapperComponent {
  /** A translation key. */
  readonly title = input('');
  readonly id = input('');
}
