import { Component, input } from '@angular/core';
import { IconComponent } from '@wv/design-system/icon';

/** The content of a toast about the connection. */
@Component({
  selector: 'lib-network-notifications',
  imports: [IconComponent],
  template: `
    <span class="mark"><wv-ion-icon [name]="type() === 'online' ? 'wifi' : 'wifi-off'" [size]="20" /></span>
    <span [innerHTML]="text()"></span>
  `,
  styleUrl: './network-notifications.component.css',
  host: { '[class.online]': "type() === 'online'" },
})
export class NetworkNotificationsComponent {
  /** May hold markup, which is sanitised. */
  readonly text = input.required<string>();
  readonly type = input<'offline' | 'online'>('offline');
}
