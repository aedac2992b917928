import { InjectionToken, inject } from '@angular/core';
import { isPhoneShell } from '@wv/core/util';
import type { PushPlatform } from './push-platform';
import { PushNotificationsMobile } from './push-notifications-mobile';
import { PushNotificationsWeb } from './push-notifications-web';

/** How this device comes to push messages. */
export const PushNotificationsService = new InjectionToken<PushPlatform>('PushNotificationsService', {
  providedIn: 'root',
  factory: () => inject<PushPlatform>(isPhoneShell() ? PushNotificationsMobile : PushNotificationsWeb),
});
