import { Service, inject } from '@angular/core';
import { GoogleTagManagerService } from '@wv/domains/shared/analytics';
import { UserStore } from '@wv/domains/shared/user';
import type { EducationDataLayerEvents } from './gtm-events';

@Service()
export class EducationAnalyticsService {
  private readonly tags = inject(GoogleTagManagerService);
  private readonly user = inject(UserStore);

  sendGoogleTagManagerEvent(event: EducationDataLayerEvents, extra: Record<string, unknown> = {}): void {
    const client = { brand_name: this.user.brandName(), profile_id: this.user.profileId() };
    this.tags.sendEvent({ event, eventValue: event, enhanced_conversions: { ...extra, ...client } });
  }
}
