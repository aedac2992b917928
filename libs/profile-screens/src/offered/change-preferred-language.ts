import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslocoPipe } from '@jsverse/transloco';
import { SidebarHeaderComponent } from '@wv/domains/shared/ui-features/sidebar';
import { LanguagesDropdownComponent } from '../settings/languages-dropdown';

/** The choice of a language as a page of the side panel. */
@Component({
  selector: 'app-change-preferred-language',
  imports: [IonContent, IonHeader, LanguagesDropdownComponent, SidebarHeaderComponent, TranslocoPipe],
  template: `
    <ion-header><wv-sidebar-header [title]="'entry_language' | transloco" /></ion-header>
    <ion-content><app-languages-dropdown shouldBeFloated /></ion-content>
  `,
})
export class ChangePreferredLanguageComponent {}
