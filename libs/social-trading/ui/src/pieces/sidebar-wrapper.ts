import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslocoPipe } from '@jsverse/transloco';
import { SidebarHeaderComponent } from '@wv/domains/shared/ui-features/sidebar';

/** The frame of a page in the side panel: its title, the way back and the cross above what stands inside. */
@Component({
  selector: 'common-sidebar-wrapper',
  imports: [IonContent, IonHeader, SidebarHeaderComponent, TranslocoPipe],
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
