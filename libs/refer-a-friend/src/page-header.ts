import { Component } from '@angular/core';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslocoPipe } from '@jsverse/transloco';
import { SidebarHeaderComponent } from '@wv/domains/shared/ui-features/sidebar';

@Component({
  selector: 'raf-page-header',
  imports: [IonHeader, SidebarHeaderComponent, TranslocoPipe],
  template: `<ion-header><wv-sidebar-header [title]="'raf_referAFriend' | transloco" /></ion-header>`,
})
export class PageHeaderComponent {}
