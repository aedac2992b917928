import { Service, inject } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { isPhoneShell } from '@wv/core/util';
import type { Subscription } from 'rxjs';

/** Just above the side panel's own handler. */
const ABOVE_PANEL = 102;

/** While the chat is open, it has the phone's back button. */
@Service()
export class LivechatBackButtonService {
  private readonly button = inject(Platform).backButton;
  private registration?: Subscription;

  init(handler: () => void): void {
    if (isPhoneShell()) this.registration = this.button.subscribeWithPriority(ABOVE_PANEL, handler);
  }

  removeAllHandlers(): void {
    this.registration?.unsubscribe();
  }
}
