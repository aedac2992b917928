// Offered to applications that are built elsewhere; no page here needs these.
import { settings } from '@wv/core/config';

export const FRC_IOS_GEORESTRICTION = 'ios_georestriction';

export const APPCUES_ACCOUNT_ID = settings.appcuesAccountId;

export const APPCUES_APPLICATION_ID = settings.appcuesApplicationId;

export const AccountPlatform = {
  MT4: 'MT4',
  MT5: 'MT5',
} as const;
export type AccountPlatform = (typeof AccountPlatform)[keyof typeof AccountPlatform];
