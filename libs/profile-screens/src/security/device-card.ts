import { Component, computed, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import type { UserDevice } from '@members-area/data-access-account-management';
import { BadgeComponent } from '@wv/design-system/badge';
import { IconComponent } from '@wv/design-system/icon';
import { lightFormat } from 'date-fns';

/** A device that the client has logged in with. Its actions are projected as rows. */
@Component({
  selector: 'app-device-card',
  imports: [BadgeComponent, IconComponent, TranslocoPipe],
  template: `
    <header>
      <wv-ion-icon name="phone" [size]="20" />
      <div>
        <h3>{{ device().deviceOs }}</h3>
        <p>{{ 'trust_devices_feature_on' | transloco: { device: device().deviceName } }}</p>
      </div>
      <wv-ion-badge shape="rectangle" [size]="20" [tone]="device().loggedIn ? 'good' : 'quiet'">
        {{ (device().loggedIn ? 'trust_devices_feature_loggedIn' : 'trust_devices_feature_loggedOut') | transloco }}
      </wv-ion-badge>
    </header>
    <dl>
      @for (detail of details(); track detail.label) {
        <dt>{{ detail.label | transloco }}</dt>
        <dd>
          <bdi>{{ detail.value }}</bdi>
        </dd>
      }
    </dl>
    <ng-content />
  `,
  styleUrl: './device-card.css',
})
export class DeviceCardComponent {
  readonly device = input.required<UserDevice>();

  protected readonly details = computed(() => {
    const { city, lastLogin, ip } = this.device();
    return [
      { label: 'trust_devices_feature_location', value: city },
      {
        label: 'trust_devices_feature_lastLoginDate',
        value: lastLogin && lightFormat(lastLogin, 'dd/MM/yyyy HH:mm'),
      },
      { label: 'trust_devices_feature_lastIP', value: ip },
    ].filter(({ value }) => value);
  });
}
