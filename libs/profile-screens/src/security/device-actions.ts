import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { IconComponent } from '@wv/design-system/icon';
import { ModalComponent, ModalHeaderDirective } from '@wv/design-system/modal';
import { GtmEvents, type TagEvent } from '@wv/domains/shared/analytics';

export const DeviceAction = { TrustDevice: 'trustDevice', UntrustDevice: 'untrustDevice', LogoutDevice: 'logOutDevice' } as const;
export type DeviceAction = (typeof DeviceAction)[keyof typeof DeviceAction];

/** The question before an action, the message after it, and its event for the tag manager. */
export const DEVICE_ACTIONS: Record<DeviceAction, { question: string; button: string; success: string; event?: TagEvent }> = {
  [DeviceAction.TrustDevice]: {
    question: 'trust_devices_feature_trustingThisDevice',
    button: 'trust_devices_feature_trustThisDevice',
    success: 'trust_devices_feature_isNowTrusted',
    event: GtmEvents.trustDevice,
  },
  [DeviceAction.UntrustDevice]: {
    question: 'trust_devices_feature_areYouSureYouWantToRemove',
    button: 'trust_devices_feature_removeFromTrusted',
    success: 'trust_devices_feature_deviceRemovedFromTrusted',
    event: GtmEvents.untrustedDevice,
  },
  [DeviceAction.LogoutDevice]: {
    question: 'trust_devices_feature_areYouSureLogOut',
    button: 'trust_devices_feature_logOutDevice',
    success: 'trust_devices_feature_hasBeenLoggedOut',
  },
};

/** For `openDialog`: asks before something changes for a device. */
@Component({
  selector: 'app-device-actions-modal',
  imports: [IconComponent, ModalComponent, ModalHeaderDirective, TranslocoPipe],
  template: `
    <wv-ion-modal [primaryButton]="texts[action()].button | transloco">
      <h2 wvIonModalHeader dir="auto">{{ deviceName() }}</h2>
      @let isHarmless = action() === 'trustDevice';
      <wv-ion-icon [name]="isHarmless ? 'shield-tick' : 'alert-circle'" [size]="40" [class.good]="isHarmless" />
      <p>{{ texts[action()].question | transloco: { device: deviceName() } }}</p>
    </wv-ion-modal>
  `,
  styles: `
    wv-ion-icon {
      display: block;
      margin-inline: auto;
      margin-block-end: var(--spacing-xl);
      color: var(--warning);
    }
    .good {
      color: var(--success);
    }
    p {
      font: 400 var(--type-md);
      text-align: center;
      overflow-wrap: anywhere;
    }
  `,
})
export class DeviceActionsModalComponent {
  readonly action = input.required<DeviceAction>();
  readonly deviceName = input.required<string>();
  protected readonly texts = DEVICE_ACTIONS;
}
