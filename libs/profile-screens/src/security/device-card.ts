import { Component, computed, inject, input } from '@angular/core';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import type { UserDevice } from '@members-area/data-access-account-management';
import { BadgeComponent } from '@wv/design-system/badge';
import { IconComponent } from '@wv/design-system/icon';
import { formatIn } from '@wv/domains/shared/ui';

const MOMENT = { month: 'short', day: '2-digit', hour: '2-digit', minute: '2-digit', second: '2-digit' } as const;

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
        <dd>{{ detail.value }}</dd>
      }
    </dl>
    <ng-content />
  `,
  styleUrl: './device-card.css',
})
export class DeviceCardComponent {
  readonly device = input.required<UserDevice>();
  private readonly language = inject(TranslocoService).getActiveLang();

  protected readonly details = computed(() => {
    const { city, lastLogin, ip } = this.device();
    return [
      { label: 'trust_devices_feature_location', value: city },
      {
        label: 'trust_devices_feature_lastLoginDate',
        value: lastLogin && formatIn(this.language, MOMENT).format(new Date(lastLogin)),
      },
      { label: 'trust_devices_feature_lastIP', value: ip },
    ].filter(({ value }) => value);
  });
}
