import { Service, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { AuthStore } from '@members-area/auth';
import { merge } from 'rxjs';
import { NETWORK_NOTICE } from './network-notice';
import { NetworkNotificationsComponent } from './network-notifications.component';
import { NetworkService } from './network.service';

const NO_NETWORK_TOAST_ID = 'no-network';

/** The toasts about a lost connection. They stay until the connection is back or the client signs out. */
@Service()
export class NoNetworkNotificationService {
  private readonly notice = inject(NETWORK_NOTICE);
  private readonly texts = inject(TranslocoService);

  constructor() {
    const { connected$, reconnected$ } = inject(NetworkService);
    merge(inject(AuthStore).logout$, reconnected$, connected$).subscribe(() => this.notice.dismiss(NO_NETWORK_TOAST_ID));
  }

  showNoNetworkNotification(): void {
    this.show('network_theActionCannotBe', NO_NETWORK_TOAST_ID);
  }

  showReloadAppNotification(): void {
    this.show('common_cat_somethingWentWrong');
  }

  private show(key: string, id?: string): void {
    const componentRefInputs = { text: this.texts.translate(key) };
    this.notice.show({ content: NetworkNotificationsComponent, componentRefInputs, options: { persist: true } }, id);
  }
}
