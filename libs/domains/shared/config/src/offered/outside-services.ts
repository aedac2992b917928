import { settings } from '@wv/core/config';

export const FRC_IOS_GEORESTRICTION = 'ios_georestriction';

export const APPCUES_ACCOUNT_ID = settings.appcuesAccountId;

export const APPCUES_APPLICATION_ID = settings.appcuesApplicationId;
