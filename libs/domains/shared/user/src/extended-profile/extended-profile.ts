import type * as z from 'zod/mini';
import type { ExtendedProfileSchema } from './extended-profile-schema';

type Answer = z.output<typeof ExtendedProfileSchema>;

/** The client's record for the profile, account and regulatory screens. The accounts stay as the gateway writes them. */
export type ExtendedProfile = ReturnType<typeof toExtendedProfile>;
export type EligibleActions = Answer['real_accounts'][number]['eligible_actions'];

export const toExtendedProfile = (answer: Answer) => ({
  agreePromo: answer.agree_promo,
  country: answer.country,
  countryName: answer.country_name,
  registrationStatus: answer.registration_status,
  brandName: answer.brand_name,
  profileId: answer.profile_id,
  email: answer.email,
  crsStatus: answer.crs_status,
  islamicStatus: answer.islamic_status,
  isProfessionalClient: answer.is_professional_client,
  mifirStatus: answer.mifir_status,
  personalInfo: answer.personal_info && toPersonalInfo(answer.personal_info),
  riskBasedStatus: answer.risk_based_status,
  w8BenStatus: answer.w8Ben_status,
  demoAccounts: answer.demo_accounts,
  realAccounts: answer.real_accounts,
  hasDeposits: answer.has_deposits,
  segments: answer.segments,
});

const toPersonalInfo = ({ address, name, phone, ...info }: NonNullable<Answer['personal_info']>) => ({
  address: address && {
    city: address.city,
    country: address.country,
    full: address.full,
    streetName: address.street_name,
    streetNumber: address.street_number,
    zipCode: address.zip_code,
  },
  dateOfBirth: info.date_of_birth,
  name: name && {
    firstName: name.first_name,
    lastName: name.last_name,
    middleName: name.middle_name,
    nativeFirstName: name.native_first_name,
    nativeLastName: name.native_last_name,
  },
  phone: phone && {
    local: phone.local,
    phoneNumber: phone.phone_number,
    prefix: phone.prefix,
    regionCode: phone.region_code,
    verificationStatus: phone.verification_status,
  },
  placeOfBirth: info.place_of_birth,
  forms_1042S: info.forms_1042S ?? null,
});
