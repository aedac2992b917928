import { Component } from '@angular/core';
import { getAssetsPath } from '@wv/core/util';
import { ButtonComponent } from '../button';
import { IconComponent } from '../icon';
import { EmptyStateComponent } from './empty-state';

@Component({
  selector: 'wv-empty-state-gallery',
  imports: [ButtonComponent, EmptyStateComponent, IconComponent],
  template: `
    <div class="grid">
      <wv-ion-empty-state message="No open positions">
        <button wvIonButton type="button" size="40" buttonHierarchy="border">See the markets</button>
      </wv-ion-empty-state>
      <wv-ion-empty-state message="The list did not load" [iconSrc]="failed">
        <button wvIonButton type="button" size="40" buttonHierarchy="border">
          <wv-ion-icon slot="start" name="rotate-ccw" />Refresh
        </button>
      </wv-ion-empty-state>
    </div>
  `,
})
export default class EmptyStateGallery {
  protected readonly failed = getAssetsPath('icons/error-animated.svg', 'host');
}
