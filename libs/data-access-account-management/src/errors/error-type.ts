import { BaseErrorType, createErrorTypeGuardFactory, isHttpErrorWithBodyFactory } from '@wv/domains/shared/data-access';

export { isTargetedReasonArray, isTargetedReasonWithMessage } from '@wv/domains/shared/data-access';

/** The gateway's reasons for refusing changes to accounts, profile and sign-in. */
export const ErrorType = {
  ...BaseErrorType,
  ProfileAlreadyExists: 'profileAlreadyExists',
  ExistingActiveAccount: 'existingActiveAccount ', // the gateway writes it with the blank
  CountryNotMatchWalletCountry: 'countryNotMatchWalletCountry',
  BlacklistedComment: 'blacklistedComment',
  BlacklistedEmail: 'blacklistedEmail',
  TokenNotFound: 'tokenNotFound',
  TokenExpired: 'tokenExpired',
  NotSupportedBrand: 'notSupportedBrand',
  AttemptsLimitExceeded: 'attemptsLimitExceeded',
  BrandUnderMigration: 'brandUnderMigration',
  ProfileNotFound: 'profileNotFound',
  CodeNotFound: 'codeNotFound',
  AccountNotActive: 'accountNotActive',
  AccountHasPendingWithdrawal: 'accountHasPendingWithdrawal',
  AccountHasOpenTrades: 'accountHasOpenTrades',
  AccountHasBalance: 'accountHasBalance',
  AccountActiveInLast24Hours: 'accountActiveInLast24Hours',
  NonActiveBlockedAccount: 'nonActiveBlockedAccount',
  ProfileIslamicConversionUnderProgress: 'profileIslamicConversionUnderProgress',
  CustomerIsNotValidated: 'customerIsNotValidated',
  ProfileValidationUnderProgress: 'profileValidationUnderProgress',
  AccountHasBalanceNotLastAccount: 'accountHasBalanceNotLastAccount',
  AccountHasBalanceLastAccount: 'accountHasBalanceLastAccount',
  CRSDoesNotAllowUpdate: 'crsDoesNotAllowUpdate',
  ContainsNoRealAccount: 'containsNoRealAccount',
  ProfileNotCompleted: 'profileNotCompleted',
  ProfileIsNotCompleted: 'profileIsNotCompleted',
  ContainsMaxLimitOfRealAccount: 'containsMaxLimitOfRealAccount',
  ContainsMaxLimitOfDemoAccount: 'containsMaxLimitOfDemoAccount',
  PhoneVerificationAttemptAlreadyExists: 'phoneVerificationAttemptAlreadyExists',
  PhoneVerificationTimeExpired: 'phoneVerificationTimeExpired',
  InvalidPhoneVerificationCode: 'invalidPhoneVerificationCode',
  PhoneNumberAssociatedWithBlacklist: 'phoneNumberAssociatedWithBlacklist',
  BlockedPhoneNumber: 'blockedPhoneNumber',
  RestrictedTmaqExperience: 'restrictedTmaqExperience',
  ProfileAlreadyCompleted: 'profileAlreadyCompleted',
  ProfilePhoneVerificationAlreadyCompleted: 'profilePhoneVerificationAlreadyCompleted',
  VerifiedPhoneRequired: 'verifiedPhoneRequired',
  FailedToVerifyCognitoUserAttribute: 'failedToVerifyCognitoUserAttribute',
  UserAccountLocked: 'userAccountLocked',
  FailedToUpdateMfaPreference: 'failedToUpdateMfaPreference',
  FailedToGetMfaSecretCode: 'failedToGetMfaSecretCode',
  FailedToValidateMfaSoftwareCode: 'failedToValidateMfaSoftwareCode',
  BlockedDueToNotification: 'blockedDueToNotification',
} as const;
export type ErrorType = (typeof ErrorType)[keyof typeof ErrorType];

/** Whether an error is a refusal of the table above. */
export const isHttpErrorWithBody = isHttpErrorWithBodyFactory(ErrorType);

/** Makes the test whether a type of refusal is among those listed. */
export const errorTypeGuardFactory = createErrorTypeGuardFactory<ErrorType>();
