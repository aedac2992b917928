import type { Router } from '@angular/router';
import { type Observable, defer } from 'rxjs';
import { CatchMethodErrors } from './catch-method-errors';
import type { PlatformConfig } from './platform-config';

/** The browser's permission for notifications, and the device's push token. */
@CatchMethodErrors
export class QkBrowserNotificationService {
  readonly shouldConsoleError: boolean;

  constructor(
    private readonly config: PlatformConfig,
    private readonly router: Router,
    private readonly window: Window & typeof globalThis,
  ) {
    this.shouldConsoleError = !!config.enableConsoleLogging;
  }

  permission(): NotificationPermission {
    return this.window.Notification.permission;
  }

  requestPermission(): Observable<NotificationPermission> {
    return defer(() => this.window.Notification.requestPermission());
  }

  getFcmToken(): Observable<string> {
    return defer(() => this.requestToken());
  }

  private async requestToken(): Promise<string> {
    const { firebase, vapidKey, baseHref } = this.config;
    if (!firebase) throw new Error('The push platform is not set up');
    const script = this.router.createUrlTree([firebase.serviceWorker], { queryParams: { baseHref } });
    const registration = await this.window.navigator.serviceWorker.register(this.router.serializeUrl(script));
    await registration.update();
    return firebase.getToken(firebase.config, { vapidKey, serviceWorkerRegistration: registration });
  }
}
