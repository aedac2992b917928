/** The education pages' events for the tag manager. */
export const EducationDataLayerEvents = {
  WebinarFormSubmitted: 'webinar_form_submitted',
  SeminarFormSubmitted: 'seminar_form_submitted',
  TradingWorkshopsFormSubmitted: 'trading_workshops_form_submitted',
  GrandWebinarFormSubmitted: 'grand_webinar_form_submitted',
  AddToCalendar: 'add_to_calendar',
  /** Followed by how much of it, in per cent. */
  VideoProgression: 'video_progression_',
  VerifyProfile: 'verify_profile',
  FundAccount: 'fund_account',
  OpenRealAccount: 'open_real_account',
  QuickStartTestSubmitted: 'quick_start_test_submitted',
  QuickStartRate: 'quick_start_rate',
} as const;
export type EducationDataLayerEvents = (typeof EducationDataLayerEvents)[keyof typeof EducationDataLayerEvents];
