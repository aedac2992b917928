import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { SidebarHeaderComponent } from './sidebar-header';

/** What every page of the side panel is made of. */
export const PANEL_PARTS = [IonContent, IonHeader, SidebarHeaderComponent] as const;
