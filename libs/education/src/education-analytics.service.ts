import { Service, inject } from '@angular/core';
import { GoogleTagManagerService } from '@wv/domains/shared/analytics';
import { UserStore } from '@wv/domains/shared/user';

/** What the tag manager hears of the education pages. */
export const EducationDataLayerEvents = {
  WebinarFormSubmitted: 'webinar_form_submitted',
  SeminarFormSubmitted: 'seminar_form_submitted',
  TradingWorkshopsFormSubmitted: 'trading_workshops_form_submitted',
  AddToCalendar: 'add_to_calendar',
  VerifyProfile: 'verify_profile',
  FundAccount: 'fund_account',
  OpenRealAccount: 'open_real_account',
} as const;
export type EducationDataLayerEvents = (typeof EducationDataLayerEvents)[keyof typeof EducationDataLayerEvents];

@Service()
export class EducationAnalyticsService {
  private readonly tags = inject(GoogleTagManagerService);
  private readonly user = inject(UserStore);

  sendGoogleTagManagerEvent(event: EducationDataLayerEvents, extra: Record<string, unknown> = {}): void {
    const client = { brand_name: this.user.brandName(), profile_id: this.user.profileId() };
    this.tags.sendEvent({ event, eventValue: event, enhanced_conversions: { ...extra, ...client } });
  }
}
