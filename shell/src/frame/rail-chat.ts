import { Component, inject, input } from '@angular/core';
import { LivechatButtonComponent, LivechatService } from '@wv/live-chat';

/**
 * Starts the live chat when the page has nothing else to load, so that the client hears of new messages. The way to it is in the
 * desktop's rail; phones have it in the side panel.
 */
@Component({
  selector: 'app-rail-chat',
  imports: [LivechatButtonComponent],
  template: `
    @if (!isHidden()) {
      <app-livechat-button />
    }
  `,
})
export class RailChatComponent {
  readonly isHidden = input(false);

  constructor() {
    inject(LivechatService).init();
  }
}
