import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway, SHORT_RETRIES } from '@wv/core/data-access';
import type { Observable } from 'rxjs';
import * as z from 'zod/mini';
import { NotificationsSettingsSchema } from './preference-records';

const paths = API.notificationsSettings;

/** What clients want to hear about, and by which channels. */
@Service()
export class AdvancedNotificationsSettingsApiService {
  private readonly gateway = inject(Gateway);

  getNotificationsSettings() {
    const tag = '[Notifications] Failed to load settings';
    return this.gateway.get(paths.getNotificationsSettings, NotificationsSettingsSchema, { tag, unwrap: true });
  }

  updateCategoryPreferences(categoryId: string, isEnabled: boolean): Observable<unknown> {
    return this.gateway.put(paths.updateCategoryPreferences, z.unknown(), {
      tag: '[Notifications] Failed to change a category',
      params: { categoryId },
      changes: { is_enabled: isEnabled },
      retries: SHORT_RETRIES,
    });
  }

  updateSubcategoryChannelPreferences(
    params: { categoryId: string; subcategoryId: string; channelId: string },
    isEnabled: boolean,
  ): Observable<unknown> {
    return this.gateway.put(paths.updateSubcategoryChannelPreferences, z.unknown(), {
      tag: '[Notifications] Failed to change a channel',
      params,
      changes: { is_enabled: isEnabled },
      retries: SHORT_RETRIES,
    });
  }
}
