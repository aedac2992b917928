import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslocoPipe } from '@jsverse/transloco';
import { SidebarHeaderComponent } from '@wv/domains/shared/ui-features/sidebar';
import { PushKindsComponent } from '../push/push-kinds';
import { PushSwitchComponent } from '../push/push-switch';

/** Push messages alone, as a page of the side panel. */
@Component({
  selector: 'app-notifications-settings',
  imports: [IonContent, IonHeader, PushKindsComponent, PushSwitchComponent, SidebarHeaderComponent, TranslocoPipe],
  template: `
    <ion-header><wv-sidebar-header [title]="'notif_scc_NotificationsSettings' | transloco" /></ion-header>
    <ion-content>
      <app-push-switch />
      <app-push-kinds />
    </ion-content>
  `,
})
export class NotificationsSettingsComponent {}
