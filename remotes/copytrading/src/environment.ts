import { commonEnvironment } from '@wv/core/config';

export const environment = {
  ...commonEnvironment,
  remoteBaseUrl: `${commonEnvironment.remoteBaseUrl}pubapi`,
  mock: { enabled: false, delay: 0 },
  applicationName: 'copytrading',
} as const;
