import { Component } from '@angular/core';
import { IonTabBar } from '@ionic/angular/ion-tab-bar';
import { getAssetsPath } from '@wv/core/util';
import { NavButtonComponent } from './nav-button';

@Component({
  selector: 'wv-nav-button-gallery',
  imports: [IonTabBar, NavButtonComponent],
  template: `
    <ion-tab-bar style="max-inline-size: 390px; block-size: var(--tab-bar-height)">
      @for (entry of entries; track entry.label) {
        <wv-ion-nav-button
          [dot]="entry.label === 'Positions'"
          [iconPath]="entry.icon"
          [label]="entry.label"
          [selected]="entry.label === 'Trade'"
        />
      }
    </ion-tab-bar>
  `,
})
export default class NavButtonGallery {
  protected readonly entries = [
    { label: 'Home', icon: 'house' },
    { label: 'Trade', icon: 'chart-candlestick' },
    { label: 'Positions', icon: 'layers' },
    { label: 'Wallet', icon: 'wallet-animated' },
  ].map(({ label, icon }) => ({ label, icon: getAssetsPath(`icons/${icon}.svg`, 'host') }));
}
