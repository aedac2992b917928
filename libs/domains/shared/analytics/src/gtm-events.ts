/** The tag manager's events, with the phone's own name where it has one. */
export const GtmEvents = {
  symbolPageTabSelected: { event: 'symbolPageTabSelected', eventValue: '' },
  realRegistration: { event: 'realRegistration', eventValue: 'real_registration_V2' },
  formSubmission: { event: 'formSubmission', eventValue: 'real_registration_V2' },
  submitRegistrationFormSuccess: { event: 'basic_profile_success', eventValue: '' },
  login: { event: 'login', eventValue: 'login' },
  deposit: { event: 'deposit', eventValue: 'deposit' },
  profileValidated: { event: 'profileValidated', eventValue: 'profile_validated' },
  emailDomainAutocompleteRegistration: { event: 'emailAutocompleteRegistration', eventValue: 'email_domain_selected' },
  emailDomainAutocompleteLogin: { event: 'emailAutocompleteLogin', eventValue: 'email_domain_selected_login' },
  trustDevice: { event: 'trustDevice', eventValue: 'trust_device' },
  untrustedDevice: { event: 'untrustedDevice', eventValue: 'untrusted_device' },
} as const;

/** What phones call the view of a page. */
export const PAGE_VIEW = 'page_view';

/** The steps from a visitor to a client who pays. */
export const CONVERSIONS: readonly string[] = [
  GtmEvents.submitRegistrationFormSuccess,
  GtmEvents.profileValidated,
  GtmEvents.formSubmission,
  GtmEvents.realRegistration,
  GtmEvents.login,
  GtmEvents.deposit,
].map(({ event }) => event);

/** What product tours may begin with, and what marks a place in a recording. */
export const AnalyticsEvents = {
  SwitchToClassic: 'switchToClassic',
  HasLoggedIn: 'hasLoggedInPWA',
  BiometricsModalHidden: 'BiometricsModalHidden',
  PageEnter: 'pageEnter',
} as const;

export const GtmMobileEventNames: Partial<Record<string, string>> = {
  symbolPageTabSelected: 'symbol_page_tab_selected',
  realRegistration: 'additional_real_v2_account_success',
  formSubmission: 'real_v2_account_success',
  profileValidated: 'basic_profile_success_verified',
  emailAutocompleteRegistration: 'email_domain_reg_mobile',
  emailAutocompleteLogin: 'email_domain_login',
  trustDevice: 'trust_device_mobile',
  untrustedDevice: 'untrusted_device_mobile',
};
