import { PhoneVerificationStatus } from '@wv/domains/shared/config';

/** What the badge beside a phone number says; a number that is not verified has none. */
export const PHONE_STATUS_TO_TRANSLATION_MARKER: Partial<Record<PhoneVerificationStatus, string>> = {
  [PhoneVerificationStatus.Verified]: 'personal_info_phone_verified',
};
