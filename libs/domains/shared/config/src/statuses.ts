export const RegistrationStatus = {
  Completed: 'COMPLETED',
  Pending: 'PENDING',
  NotApplicable: 'NOT_APPLICABLE',
} as const;
export type RegistrationStatus = (typeof RegistrationStatus)[keyof typeof RegistrationStatus];

export const CrsStatus = {
  NotApplicable: 'NOT_APPLICABLE',
  NotAllowed: 'NOT_ALLOWED',
  Eligible: 'ELIGIBLE',
} as const;
export type CrsStatus = (typeof CrsStatus)[keyof typeof CrsStatus];

export const IslamicStatus = {
  NotApplicable: 'NOT_APPLICABLE',
  Eligible: 'ELIGIBLE',
  UnderProgress: 'UNDER_PROGRESS',
  Islamic: 'ISLAMIC',
} as const;
export type IslamicStatus = (typeof IslamicStatus)[keyof typeof IslamicStatus];

export const MifirStatus = {
  NotApplicable: 'NOT_APPLICABLE',
  Eligible: 'ELIGIBLE',
} as const;
export type MifirStatus = (typeof MifirStatus)[keyof typeof MifirStatus];

export const PhoneVerificationStatus = {
  Verified: 'VERIFIED',
  NotVerified: 'NOT_VERIFIED',
} as const;
export type PhoneVerificationStatus = (typeof PhoneVerificationStatus)[keyof typeof PhoneVerificationStatus];

export const RiskBasedStatus = {
  NotApplicable: 'NOT_APPLICABLE',
  Completed: 'COMPLETED',
  Mandatory: 'MANDATORY',
  Optional: 'OPTIONAL',
} as const;
export type RiskBasedStatus = (typeof RiskBasedStatus)[keyof typeof RiskBasedStatus];

export const W8BenStatus = {
  NotApplicable: 'NOT_APPLICABLE',
  NotSigned: 'NOT_SIGNED',
  Signed: 'SIGNED',
  IsRequired: 'IS_REQUIRED',
  Eligible: 'ELIGIBLE',
} as const;
export type W8BenStatus = (typeof W8BenStatus)[keyof typeof W8BenStatus];

export const AccountPlan = {
  Standard: 'STANDARD',
  Micro: 'MICRO',
  WVZero: 'WV_ZERO',
  UltraLowStandard: 'ULTRA_LOW_STANDARD',
  UltraLowMicro: 'ULTRA_LOW_MICRO',
  Shares: 'SHARES',
  SwapFreeStandard: 'SWAP_FREE_STANDARD',
  SwapFreeMicro: 'SWAP_FREE_MICRO',
} as const;
export type AccountPlan = (typeof AccountPlan)[keyof typeof AccountPlan];

export const SocialTradingStatus = {
  Competition: 'COMPETITION',
  StrategyManager: 'STRATEGY_MANAGER',
  Investor: 'INVESTOR',
} as const;
export type SocialTradingStatus = (typeof SocialTradingStatus)[keyof typeof SocialTradingStatus];
