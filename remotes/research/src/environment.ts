import { commonEnvironment } from '@wv/core/config';

export const environment = {
  ...commonEnvironment,
  applicationName: 'research',
} as const;
