import { DestroyRef, inject, signal } from '@angular/core';
import { BreakpointsService } from '@wv/design-system/breakpoints';
import type { Subscription } from 'rxjs';

/** For a screen, component or pipe whose subscriptions end with it, and also when its page is left but kept in the stack. */
export abstract class SubscriptionHolderComponent {
  readonly isDesktop = inject(BreakpointsService).isDesktopWeb;
  readonly loadingSignal = signal(false);
  loading = false;
  subscriptions: Subscription[] = [];

  constructor() {
    inject(DestroyRef).onDestroy(() => this.clearAllSubscriptions());
  }

  set subscription(subscription: Subscription) {
    this.subscriptions.push(subscription);
  }

  clearAllSubscriptions(): void {
    for (const subscription of this.subscriptions.splice(0)) subscription.unsubscribe();
  }

  /** The mobile kit calls it. */
  ionViewWillLeave(): void {
    this.clearAllSubscriptions();
  }
}
