import { Component } from '@angular/core';
import { IconComponent } from './icon';

@Component({
  selector: 'wv-icon-gallery',
  imports: [IconComponent],
  template: `
    <div class="row">
      @for (size of [12, 16, 20, 24, 32]; track size) {
        <wv-ion-icon name="bell" [size]="size" />
      }
    </div>
    <div class="row">
      @for (name of names; track name) {
        <wv-ion-icon [name]="name" [size]="20" />
      }
    </div>
    <div class="row">
      @for (country of ['GB', 'DE', 'ES', 'US', 'EU', 'JP', 'CH', 'CA']; track country) {
        <img width="24" height="24" alt="" [src]="'/ng-mfes/assets/host/flags/' + country + '.svg'" />
      }
    </div>
  `,
})
export default class IconGallery {
  protected readonly names = [
    'brand-mark',
    'house',
    'chart-candlestick',
    'layers',
    'wallet',
    'arrow-left',
    'chevron-right',
    'check-green',
    'x-close-red',
    'alert-circle-bordered',
    'headset-animated-gradient',
    'google-app',
    'microsoft-app',
    'twillio-app',
    'push-notifications',
    'registration-email',
    'error-animated',
    'no-result-animated',
    'fallback-profile-photo',
    '01',
    'shutter',
    'dot',
    'circle-full',
  ];
}
