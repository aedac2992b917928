import { Service, inject } from '@angular/core';
import { SERVICE_WORKER, settings } from '@wv/core/config';
import { Logger, type PushMessaging, injectFirebaseMessaging } from '@wv/core/data-access';
import { initDeviceId } from '@wv/core/util';
import { PUBLIC_VAPID_KEY } from '@wv/domains/shared/config';
import { defer } from 'rxjs';
import { NotificationApiUnavailableError, NotificationPermissionDeniedError, type PushPlatform, inTime } from './push-platform';

type Messaging = Pick<PushMessaging, 'getToken'>;

/** Hands out tokens where no push platform is set up. */
const localMessaging: Messaging = { getToken: async () => `local-${await initDeviceId()}` };

/** Push messages of a browser. Its service worker shows them, also while no page is open. */
@Service()
export class PushNotificationsWeb implements PushPlatform {
  private readonly logger = inject(Logger);
  private messaging?: Messaging = injectFirebaseMessaging() ?? undefined;

  async requestPermission(): Promise<string> {
    if ((await this.ask()) !== 'granted') throw new NotificationPermissionDeniedError();
    return inTime(defer(() => this.requestToken()));
  }

  getApnsToken(): string {
    throw new Error('[PushNotificationsWeb][getApnsToken] Not available on web');
  }

  private async ask(): Promise<NotificationPermission> {
    try {
      if (!navigator.serviceWorker) throw new Error('There are no service workers');
      return await Notification.requestPermission();
    } catch (error) {
      this.logger.info('[PushNotifications] Cannot request permission', error);
      throw new NotificationApiUnavailableError();
    }
  }

  private async requestToken(): Promise<string> {
    await navigator.serviceWorker.register(SERVICE_WORKER);
    const serviceWorkerRegistration = await navigator.serviceWorker.ready;
    this.messaging ??= settings.firebaseAppId ? (await import('./push-kit')).startPushKit() : localMessaging;
    return this.messaging.getToken({ vapidKey: PUBLIC_VAPID_KEY, serviceWorkerRegistration });
  }
}
