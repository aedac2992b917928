import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import { getPlatform } from '@wv/core/util';
import { UserStore } from '@wv/domains/shared/user';
import { format } from 'date-fns';
import type { Observable } from 'rxjs';
import * as z from 'zod/mini';

const { pushNotifications } = API;

/** The devices to which the gateway sends push messages. A device is known by its installation. */
@Service()
export class PushNotificationsApiService {
  private readonly gateway = inject(Gateway);
  private readonly user = inject(UserStore);

  /** Without a tag: a device that is not registered yet is no failure. */
  login(installationId: string): Observable<unknown> {
    return this.gateway.post(pushNotifications.login, z.unknown(), { body: { installationId } });
  }

  logout(installationId: string): Observable<unknown> {
    const tag = '[PushNotifications] Failed to logout for push notifications';
    return this.gateway.post(pushNotifications.logout, z.unknown(), { tag, body: { installationId } });
  }

  registerDevice(installationId: string, token: string): Observable<unknown> {
    return this.gateway.post(pushNotifications.registerDevice, z.unknown(), {
      tag: '[PushNotifications] Error while registering a device',
      body: {
        ...this.describe(installationId, token),
        os: getPlatform().toUpperCase(),
        timezone: format(new Date(), 'OOOO'),
      },
    });
  }

  updateDevice(installationId: string, token: string): Observable<unknown> {
    return this.gateway.patch(pushNotifications.registerDevice, z.unknown(), {
      tag: '[PushNotifications] Error while updating a device for push notifications',
      changes: this.describe(installationId, token),
    });
  }

  private describe(installationId: string, token: string) {
    return { installationId, token, lang: this.user.preferredLanguage() || 'en' };
  }
}
