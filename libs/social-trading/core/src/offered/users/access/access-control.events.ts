import { event } from '@ngrx/signals/events';

export const accessControlEvents = {
  investorAccountFeatureFails: event('[User Access Control Service] Investor Account Feature Fails'),
  userPassKycFails: event('[User Access Control Service] User Pass KYC Fails'),
  userHasRealAccountFails: event('[User Access Control Service] User Has Real Account Fails'),
  userIsAnAbuser: event('[User Access Control Service] User Is An Abuser'),
  verificationLayerPassed: event('[User Access Control Service] Verification Layer Passed'),
  featureFlagsLayerPassed: event('[User Access Control Service] Feature Flags Layer Passed'),
} as const;
