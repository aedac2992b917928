import { Service, inject } from '@angular/core';
import { GoogleTagManagerService } from '@wv/domains/shared/analytics';
import { UserStore } from '@wv/domains/shared/user';
import type { EducationDataLayerEvents } from './gtm-events';

@Service()
export class EducationAnalyticsService {
  private readonly tags = inject(GoogleTagManagerService);
  private readonly user = inject(UserStore);

  sendGoogleTagManagerEvent(name: EducationDataLayerEvents, extra: Record<string, unknown> = {}, suffix = ''): void {
    const event = name + suffix;
    const client = { brand_name: this.user.brandName(), profile_id: this.user.profileId() };
    this.tags.sendEvent({ event, eventValue: event, enhanced_conversions: { ...extra, ...client } });
  }
}

const CALENDARS = ['google', 'yahoo', 'outlook', 'apple', 'microsoft'];

/** The provider whose calendar an address adds an event to; null for any other address. */
export const extractCalendarTypeFromLink = (link: string): string | null =>
  CALENDARS.find((calendar) => link.toLowerCase().includes(calendar)) ?? null;
