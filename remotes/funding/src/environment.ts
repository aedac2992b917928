import { commonEnvironment, settings } from '@wv/core/config';

export const environment = {
  ...commonEnvironment,
  applicationName: 'funding',
  /** Loads the open-banking payment service; empty where the deployment has none. */
  leanSdkUrl: settings.leanSdkUrl,
  featureFlags: { enableToggleProductLabel: false },
  tryAgainDelayMS: 5000,
} as const;
