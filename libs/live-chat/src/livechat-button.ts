import { Component, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { BadgeComponent } from '@wv/design-system/badge';
import { IconComponent } from '@wv/design-system/icon';
import { LivechatService } from './livechat.service';

/** Opens the live chat, and counts the messages that the client has not read. */
@Component({
  selector: 'app-livechat-button, app-livechat-button-compact',
  imports: [BadgeComponent, IconComponent, TranslocoPipe],
  template: `
    @let label = 'profileNav_support' | transloco;
    @let count = chat.notificationCount();
    <button
      type="button"
      class="finger-target"
      [attr.aria-expanded]="chat.isOpened()"
      [attr.aria-label]="count ? ('livechat_unread' | transloco: { label, count }) : label"
      [title]="label"
      (click)="open($event)"
    >
      <wv-ion-icon name="headset" />
      @if (count) {
        <wv-ion-badge class="num" shape="rectangle">{{ count }}</wv-ion-badge>
      }
    </button>
  `,
  styles: `
    button {
      position: relative;
      display: grid;
      place-items: center;
      inline-size: 40px;
      block-size: 40px;
      border-radius: 50%;
      color: var(--livechat-button-color, var(--text-500));
    }
    button[aria-expanded='true'] {
      background: var(--background-200-alpha);
      color: var(--text-1000);
    }
    wv-ion-badge {
      --wv-ion-badge-background-color: var(--error);
      --wv-ion-badge-color: var(--text-0);
      position: absolute;
      inset-block-start: 0;
      inset-inline-end: 0;
    }
    @media (hover: hover) {
      button:hover {
        background: var(--background-100-alpha);
      }
    }
  `,
})
export class LivechatButtonComponent {
  protected readonly chat = inject(LivechatService);

  /** The second click of a double one would close it again. */
  protected open({ detail }: MouseEvent): void {
    if (detail < 2) void this.chat.open();
  }
}

/** One look serves headers, too. */
export { LivechatButtonComponent as LivechatButtonCompactComponent };
