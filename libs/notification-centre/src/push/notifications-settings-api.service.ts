import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway, rewrite } from '@wv/core/data-access';
import { isPhoneShell } from '@wv/core/util';
import { UserStore } from '@wv/domains/shared/user';
import { type Observable, map } from 'rxjs';
import * as z from 'zod/mini';

/** What the gateway may push, by the names that it knows. */
export const NotificationsSettingsName = { Trading: 'trading', PriceAlerts: 'priceAlerts' } as const;
export type NotificationsSettingsName = (typeof NotificationsSettingsName)[keyof typeof NotificationsSettingsName];

export interface NotificationSetting {
  key: NotificationsSettingsName;
  nameLocalizationKey: string;
  descriptionLocalizationKey: string;
  enabled: boolean;
}

const SettingsSchema = z.object({ trading: z.boolean(), priceAlerts: z.boolean() });
const TEXTS: readonly Omit<NotificationSetting, 'enabled'>[] = [
  {
    key: NotificationsSettingsName.Trading,
    nameLocalizationKey: 'notif_scc_Trading',
    descriptionLocalizationKey: 'notif_scc_StayOnTop',
  },
  {
    key: NotificationsSettingsName.PriceAlerts,
    nameLocalizationKey: 'notif_scc_PriceAlerts',
    descriptionLocalizationKey: 'notif_scc_SetCustomAlerts',
  },
];

/** The kinds of push messages, for all of a client's devices of the same sort. */
@Service()
export class NotificationsSettingsApiService {
  private readonly gateway = inject(Gateway);
  private readonly user = inject(UserStore);

  getNotificationsSettings(): Observable<NotificationSetting[]> {
    const tag = '[PushNotifications] Failed to load notifications settings';
    return this.gateway
      .get(API.pushNotifications.settings, SettingsSchema, { tag, ...this.who() })
      .pipe(map((answer) => TEXTS.map((texts) => ({ ...texts, enabled: answer[texts.key] }))));
  }

  /** The gateway only takes all kinds together. */
  changeNotificationSettings(changes: Partial<Record<NotificationsSettingsName, boolean>>): Observable<unknown> {
    const tag = '[PushNotifications] Failed to update notifications settings';
    return rewrite({
      read: this.getNotificationsSettings(),
      change: (settings) => Object.fromEntries(settings.map(({ key, enabled }) => [key, changes[key] ?? enabled])),
      send: (body) => this.gateway.post(API.pushNotifications.settings, z.unknown(), { tag, body, ...this.who() }),
    });
  }

  private who() {
    return {
      headers: { 'vz-profile-id': String(this.user.profileId()) },
      query: { deviceType: isPhoneShell() ? 'MOBILE' : 'WEB' },
    };
  }
}
