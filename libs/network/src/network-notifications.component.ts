import { Component, input } from '@angular/core';
import { IconComponent } from '@wv/design-system/icon';

/** The content of a toast about the connection. */
@Component({
  selector: 'lib-network-notifications',
  imports: [IconComponent],
  template: `
    <span class="mark">
      @if (type() === 'online') {
        <wv-ion-icon name="wifi" [size]="20" />
      } @else {
        <!-- Drawn here: the icon sheet cannot be loaded without a network. -->
        <svg width="20" height="20" viewBox="0 0 24 24" aria-hidden="true">
          <path d="M12 20h.01M8.5 16.4a5 5 0 0 1 7 0M5 12.9a10 10 0 0 1 5.2-2.7M19 12.9a10 10 0 0 0-2-1.6" />
          <path d="M2 8.8a15 15 0 0 1 4.2-2.6M22 8.8A15 15 0 0 0 10.7 5M2 2l20 20" />
        </svg>
      }
    </span>
    <span class="markup" [innerHTML]="text()"></span>
  `,
  styleUrl: './network-notifications.component.css',
  host: { '[class.online]': "type() === 'online'" },
})
export class NetworkNotificationsComponent {
  /** May hold markup, which is sanitised. */
  readonly text = input.required<string>();
  readonly type = input<'offline' | 'online'>('offline');
}
