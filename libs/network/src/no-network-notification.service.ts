import { Service, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { AuthStore } from '@members-area/auth';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { merge } from 'rxjs';
import { NetworkNotificationsComponent } from './network-notifications.component';
import { NetworkService } from './network.service';

const NO_NETWORK_TOAST_ID = 'no-network';

/** The toasts about a lost connection. They stay until the connection is back or the client signs out. */
@Service()
export class NoNetworkNotificationService {
  private readonly toasts = inject(NotificationController);
  private readonly texts = inject(TranslocoService);

  constructor() {
    const { connected$, reconnected$ } = inject(NetworkService);
    merge(inject(AuthStore).logout$, reconnected$, connected$).subscribe(() => this.toasts.dismiss(NO_NETWORK_TOAST_ID));
  }

  showNoNetworkNotification(): void {
    this.show('network_theActionCannotBe', NO_NETWORK_TOAST_ID);
  }

  showReloadAppNotification(): void {
    this.show('common_cat_somethingWentWrong');
  }

  private show(key: string, id?: string): void {
    const componentRefInputs = { text: this.texts.translate(key) };
    this.toasts.show({ content: NetworkNotificationsComponent, componentRefInputs, options: { persist: true } }, id);
  }
}
